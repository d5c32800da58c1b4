import { defineAsyncComponent } from 'vue'
import type { Component } from 'vue'
import OverviewTab from './OverviewTab.vue'
import ShopTab from './ShopTab.vue'
import SpuTab from './SpuTab.vue'

interface BoardTab {
  icon: string
  /** Icon while the tab is selected. */
  selectedIcon: string
  /** Label of the tab, or the label's key in the locale files. */
  text: string
  title: string
  body: Component<{ isLive: boolean }>
}

/** Tabs of the data board. The page doesn't offer "cards" and "business" yet, so their components are loaded lazily. */
export const boardTabs: Record<'overview' | 'cards' | 'business' | 'goods' | 'staff', BoardTab> = {
  overview: {
    icon: 'i-file',
    selectedIcon: 'i-file-on',
    text: 'shuDataBoardju.overview',
    title: '看板数据',
    body: OverviewTab,
  },
  cards: {
    icon: 'i-ticket',
    selectedIcon: 'i-ticket',
    text: '耗卡',
    title: '卡项分析',
    body: defineAsyncComponent(() => import('./CouponTab.vue')),
  },
  business: {
    icon: 'i-chart',
    selectedIcon: 'i-chart',
    text: 'shuDataBoardju.manage',
    title: '经营数据',
    body: defineAsyncComponent(() => import('./ManageTab.vue')),
  },
  goods: {
    icon: 'i-bag',
    selectedIcon: 'i-bag-on',
    text: 'shuDataBoardju.commodity',
    title: '商品数据',
    body: SpuTab,
  },
  staff: {
    icon: 'i-gift',
    selectedIcon: 'i-gift-on',
    text: 'shuDataBoardju.store',
    title: '单店分析',
    body: ShopTab,
  },
}
