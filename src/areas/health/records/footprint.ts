import type { Code } from '@/common/codes'

/** A customer's activity in the mall, e.g. goods that were viewed or bought. */
export interface Footprint {
  id: string
  title?: string | null
  type?: Code | null
  createTime?: string | null
}

export const footprintTypes = {
  1: '浏览商品',
  2: '浏览店铺',
  3: '浏览文章',
  4: '浏览课程',
  5: '浏览视频',
  6: '收藏商品',
  7: '收藏店铺',
  8: '收藏文章',
  9: '收藏课程',
  10: '购买商品',
  11: '加购商品',
  12: '购买课程',
} as const
