import type { Code } from './goodsSpu'

/** Within `start` to `end` kilometres a delivery costs `freight`. */
export interface FreightStep {
  start: Code
  end: Code
  freight: Code
}

/** What a delivery costs the customer. */
export interface FreightTemplate {
  id: string
  name: string
  /** 1: the customer pays by quantity, 2: the shop pays, 3: a rider brings it, by distance. */
  type: Code
  /** What type 1 counts: 1 pieces, 2 kilograms, 3 cubic metres. */
  chargeType?: Code
  /** The first quantity with its price, and each further one; for a rider these are kilometres. */
  firstNum?: Code | null
  firstFreight?: Code | null
  continueNum?: Code | null
  continueFreight?: Code | null
  step?: FreightStep[] | null
  /** Whether regions have prices of their own. */
  isarea?: Code | boolean
  /** 1 for the one that new goods get. */
  defaultFlag?: Code
  sort?: Code | null
  shopId?: string
}
