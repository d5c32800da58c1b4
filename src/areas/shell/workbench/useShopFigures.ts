import { computed } from 'vue'
import type { ComputedRef } from 'vue'
import { loadForEachShownShop } from '@/api/chosenShop'
import { unwrap } from '@/api/reply'
import { is } from '@/common/codes'
import { loadedFigure } from '@/components/requests/loadedFigure'
import { useRecord } from '@/components/requests/useRecord'
import { t } from '@/locales'
import type { StoredShop } from '@/store/records'
import { getShopinfoIndex } from '../api/shopFigures'
import type { ShopFigures } from '../api/shopFigures'
import type { Figure } from './FigurePanel.vue'

/** 1: today, 2: this month. */
export type TodayOrMonth = 1 | 2

type FigureName = Exclude<keyof ShopFigures, 'type'>

/** Loads the current shop's key figures, with earlier figures for comparison. Without `period`, the figures are for today. */
export function useShopFigures(
  shop: () => StoredShop,
  period?: () => TodayOrMonth,
): { figure: (label: string, name: FigureName) => Figure; sales: ComputedRef<Figure[]> } {
  const read = async () => {
    const type = period?.()
    const shops = await loadForEachShownShop((id) => unwrap(getShopinfoIndex(id, { type })))
    // Only agent dashboards show several shops, so the code that adds up their figures is loaded on demand.
    return {
      data:
        shops.length > 1
          ? (await import('./sumFiguresOverAllShops')).sumFiguresOverAllShops(shops)
          : shops[0],
    }
  }
  const rows = useRecord(() => (shop().id ? read() : undefined), {
    reloadOn: () => period?.(),
    refreshOnShow: true,
  })
  const [main, earlier] = period ? [2, 1] : [1, 2]
  /** Returns a figure from the response. Missing figures count as 0. */
  const valueOf = (type: number, name: FigureName) =>
    loadedFigure(rows, (all) => all?.find((row) => is(row.type, type))?.[name] ?? 0)

  const figure = (label: string, name: FigureName): Figure => ({
    label,
    value: valueOf(main, name),
    note: `${t('index.yesterday')} ${valueOf(earlier, name) ?? ''}`,
  })

  /** The figures that most workbenches show. */
  const sales = computed(() => [
    figure(t('index.visitors'), 'visitor'),
    figure(t('index.orderQuantity'), 'orderCount'),
    figure(t('index.volume'), 'orderAmount'),
  ])
  return { figure, sales }
}
