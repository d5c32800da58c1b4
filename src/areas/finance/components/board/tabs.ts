import { defineAsyncComponent } from 'vue'
import type { Component } from 'vue'
import OverviewPage from './OverviewPage.vue'
import ShopPage from './ShopPage.vue'
import SpuPage from './SpuPage.vue'

interface BoardTab {
  icon: string
  /** While it is the current one. */
  selectedIcon: string
  /** A catalogue key, or the text itself. */
  text: string
  title: string
  body: Component<{ isLive: boolean }>
}

/** Those that no board offers yet don't load with it. */
export const boardTabs: Record<'overview' | 'cards' | 'business' | 'goods' | 'staff', BoardTab> = {
  overview: {
    icon: 'i-file',
    selectedIcon: 'i-file-on',
    text: 'shuDataBoardju.overview',
    title: '看板数据',
    body: OverviewPage,
  },
  cards: {
    icon: 'i-ticket',
    selectedIcon: 'i-ticket',
    text: '耗卡',
    title: '卡项分析',
    body: defineAsyncComponent(() => import('./CouponData.vue')),
  },
  business: {
    icon: 'i-chart',
    selectedIcon: 'i-chart',
    text: 'shuDataBoardju.manage',
    title: '经营数据',
    body: defineAsyncComponent(() => import('./ManagePage.vue')),
  },
  goods: {
    icon: 'i-bag',
    selectedIcon: 'i-bag-on',
    text: 'shuDataBoardju.commodity',
    title: '商品数据',
    body: SpuPage,
  },
  staff: {
    icon: 'i-gift',
    selectedIcon: 'i-gift-on',
    text: 'shuDataBoardju.store',
    title: '单店分析',
    body: ShopPage,
  },
}
