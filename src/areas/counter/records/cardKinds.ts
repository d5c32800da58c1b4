import type { MessageKey } from '@/locales'
import type { PayData } from '../api/payment'
import type { CardType } from './memberCard'

export interface CardKind {
  type: CardType
  labelKey: MessageKey
  /** Permission that a user needs to sell cards of this type. */
  right: string
  /** Value of `scene` in payment requests for cards of this type. */
  scene: PayData['scene']
}

export const cardKinds: readonly CardKind[] = [
  { type: 1, labelKey: 'checkstand.refillCard', right: 'rechargeable', scene: 'RECHARGEABLE' },
  { type: 2, labelKey: 'checkstand.controlCycleCard', right: 'Weekly', scene: 'CYCLE_CARD_PAY' },
  { type: 3, labelKey: 'checkstand.PlaceCard', right: 'Secondary', scene: 'CYCLE_CARD_PAY' },
]
