import { computed, shallowRef, watch } from 'vue'
import { getShopinfoIndex } from '@/api/statistics'
import type { ShopFigures } from '@/api/statistics'
import { t } from '@/locales'
import type { Figure } from './FigurePanel.vue'

/** 1 today, 2 this month. */
export type Period = 1 | 2

type FigureName = Exclude<keyof ShopFigures, 'type'>

/** The current shop's figures with those to compare them with; of today, in another order, where no period is asked for. */
export function useFigures(period?: () => Period) {
  const rows = shallowRef<readonly ShopFigures[]>()
  const [main, earlier] = period ? [2, 1] : [1, 2]
  const rowOf = (type: number | undefined) => rows.value?.find((row) => Number(row.type) === type)

  async function load() {
    const type = period?.()
    const isWanted = () => type === period?.()
    try {
      const { code, data } = await getShopinfoIndex({ type })
      if (code === 0 && isWanted()) rows.value = data
    } finally {
      if (isWanted()) rows.value ??= []
    }
  }
  // Today's figures must not stand under the names of the month's.
  watch(
    () => period?.(),
    () => {
      rows.value = undefined
      void load()
    },
  )

  const figure = (label: string, name: FigureName): Figure => ({
    label,
    value: rows.value && (rowOf(main)?.[name] ?? 0),
    note: `${t('index.yesterday')} ${rowOf(earlier)?.[name] ?? 0}`,
  })

  /** What most shops look at. */
  const sales = computed(() => [
    figure(t('index.visitors'), 'visitor'),
    figure(t('index.orderQuantity'), 'orderCount'),
    figure(t('index.volume'), 'orderAmount'),
  ])
  return { load, figure, sales }
}
