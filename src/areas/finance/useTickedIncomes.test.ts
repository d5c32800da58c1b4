import { expect, test } from 'vitest'
import { reactive } from 'vue'
import { useTickedIncomes } from './useTickedIncomes'

test('also selects commissions that are loaded after a tap on "全选" (select all)', () => {
  const income = (id: string, value: number) => ({ id, value, orderId: id })
  const [first, second, third] = [income('1', 0.1), income('2', 0.2), income('3', 5)] as const
  const list = reactive({ rows: [first, second] })
  const ticks = useTickedIncomes(() => list.rows)
  const now = () => [ticks.ticked.value.map(({ id }) => id).join(), ticks.total.value, ticks.isAll.value]

  ticks.toggle(first)
  ticks.toggle(second)
  expect(now()).toEqual(['1,2', 0.3, false])
  ticks.tickAll(true)
  ticks.toggle(first)
  list.rows = [first, second, third]
  expect(now()).toEqual(['2,3', 5.2, true])
  list.rows = [third]
  expect(now()).toEqual(['3', 5, true])
})
