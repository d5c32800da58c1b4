import { is } from '@/common/codes'
import type { CardProduct } from './memberCard'

const scopes: Record<string, string> = {
  1: '门店通用',
  2: '平台联营',
  3: '仅销售门店可用',
  4: '门店联营',
}

export const cardAcceptingShopsText = ({ scope }: Pick<CardProduct, 'scope'>): string =>
  scopes[String(scope)] ?? ''

export function cardValidityText({ effectiveType, effectiveValue }: CardProduct): string {
  if (is(effectiveType, 1)) return '永久有效'
  return `${effectiveValue ?? ''}${is(effectiveType, 2) ? '天有效' : ''}`
}

export const isCardVoid = ({ status }: CardProduct): boolean => is(status, -1)

export const cardStatusText = (card: CardProduct): string =>
  isCardVoid(card) ? '失效' : is(card.status, 1) ? '有效' : ''
