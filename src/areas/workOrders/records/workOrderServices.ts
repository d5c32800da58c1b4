import type { WorkOrderServiceCategory } from '../api/workOrderServices'

const ALL = '全部'

/** Returns the subcategories to choose from. The first one means "all" and holds the ids of all subcategories. */
export function subcategoryOptions({
  id,
  lowerCate,
}: WorkOrderServiceCategory): { ids: string; id: string; cate_name: string }[] {
  const lower = lowerCate ?? []
  const parts = lower[0]?.cate_name === ALL ? lower : [{ id, cate_name: ALL }, ...lower]
  const all = parts.map((part) => part.id).join()
  return parts.map((part, at) => ({ ...part, ids: at ? part.id : all }))
}
