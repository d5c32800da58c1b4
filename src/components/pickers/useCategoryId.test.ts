import { expect, test } from 'vitest'
import { ref } from 'vue'
import { useCategoryId } from './useCategoryId'

test('keeps the selected category when the list changes, and selects the first one if it was deleted', () => {
  const categories = ref<{ id: string }[]>([])
  const categoryId = useCategoryId(() => categories.value)
  expect(categoryId.value).toBe('')
  categories.value = [{ id: 'fruit' }, { id: 'milk' }]
  expect(categoryId.value).toBe('fruit')
  categoryId.value = 'milk'
  categories.value = [{ id: 'bread' }, { id: 'fruit' }, { id: 'milk' }]
  expect(categoryId.value).toBe('milk')
  categories.value.pop()
  expect(categoryId.value).toBe('bread')
})
