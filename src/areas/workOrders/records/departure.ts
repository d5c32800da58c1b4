import type { PickedPlace } from '@/components/pickers/PlaceSheet.vue'

/** Place from which a worker sets out for an order. */
export interface Departure extends Partial<PickedPlace> {
  /** Address of the selected place. The user can change this text. */
  address: string
}

/**
 * Returns the request fields for the order and the place from which the worker sets out. `coordinate` is "longitude,latitude".
 */
export const toDeparturePayload = <Worker extends { worker_id?: string }>(
  id: string,
  { address, longitude, latitude }: Departure,
  worker: Worker,
) => ({ id, address, ...worker, coordinate: `${longitude ?? ''},${latitude ?? ''}` })
