import type { BankCardType, SettlementInterval, SettlementWay, ShopKind } from '@/api/shopInfo'

interface Entry<Value> {
  value: Value
  label: string
}

export const shopKinds: readonly Entry<ShopKind>[] = [
  { value: 1, label: '供应商' },
  { value: 2, label: '普通' },
]

export const settlementIntervals: readonly Entry<SettlementInterval>[] = [
  { value: 1, label: 'T+1' },
  { value: 2, label: '周结' },
  { value: 7, label: '半月结' },
  { value: 3, label: '月结' },
  { value: 4, label: '季度结' },
  { value: 5, label: '个人结算（按单笔订单）' },
  { value: 6, label: '自定义周期' },
]

export const settlementWays: readonly Entry<SettlementWay>[] = [
  { value: 1, label: '扣除手续费结算' },
  { value: 2, label: '成本价结算' },
]

export const cardTypes: readonly Entry<BankCardType>[] = [
  { value: '1', label: '对公' },
  { value: '2', label: '对私' },
  { value: '3', label: '对私非法人' },
]
