export interface Customer {
  id: string
  /** The balance of points. */
  point: number
}
