/*
 * Describes a poster for goods as plain data: a canvas of 750 by 1280 with texts, boxes and
 * pictures at fixed positions. The translucent band for the shop's name is listed after the goods
 * picture and covers its lowest 74 units, as both end at 844 (210 + 634 and 770 + 74).
 */
import { config } from '@/config'
import type { Poster } from '@/platform/posters'

/**
 * Missing fields become empty texts. Without `imgUrl` the picture is left out, and without `price`
 * there is no lone "￥".
 */
interface PosterGoods {
  name?: string
  price?: string
  imgUrl?: string
  shopName?: string
}

const ink = '#080808'

/** Returns the layout of a poster for goods, with the shop's QR code from `shopCodeUrl`. */
export const goodsPoster = (
  { name = '', price = '', imgUrl = '', shopName = '' }: PosterGoods,
  shopCodeUrl: string,
): Poster => ({
  name: '商品海报',
  width: 750,
  height: 1280,
  density: 2,
  parts: [
    { x: 0, y: 0, width: 750, height: 1280, fill: '#fff' },
    { text: config.posterTitle, x: 30, y: 113, baseline: 'top', size: 38, width: 690, color: ink },
    { x: 30, y: 183, width: 690, height: 808, border: { color: '#f0c2a0', width: 2, radius: 20 } },
    ...(imgUrl ? [{ picture: imgUrl, x: 59, y: 210, width: 634, height: 634 }] : []),
    { x: 59, y: 770, width: 634, height: 74, fill: 'rgb(255 255 255 / .5)' },
    { text: shopName, x: 92, y: 810, baseline: 'middle', size: 38, width: 570, color: ink },
    {
      text: name,
      ...{ x: 59, y: 895, baseline: 'middle', size: 28, width: 634, color: '#ec1731' },
      end: { text: price && `￥${price}`, size: 36, gap: 30 },
    },
    { picture: shopCodeUrl, x: 92, y: 1020, width: 230, height: 230 },
    { text: '扫码进入商城', x: 360, y: 1065, baseline: 'top', size: 38, color: ink },
    { text: '扫码进入商城', x: 360, y: 1123, baseline: 'top', size: 28, color: '#929292' },
  ],
})
