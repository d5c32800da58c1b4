import type { FieldErrors } from '@/common/fieldErrors'
import type { PickedPlace } from '@/components/pickers/PlaceSheet.vue'

/** From where a worker sets out for an order. */
export interface Departure extends Partial<PickedPlace> {
  /** Comes with the place, and may be typed over. */
  address: string
}

export const validateDeparture = ({ name, address }: Departure): FieldErrors => ({
  place: !name && '请选择位置信息',
  address: !address && '请输入详细地址',
})

/** The order with who sets out for it, and from where: longitude first. */
export const toDeparturePayload = <Worker extends { worker_id?: string }>(
  id: string,
  { address, longitude, latitude }: Departure,
  worker: Worker,
) => ({ id, address, ...worker, coordinate: `${longitude ?? ''},${latitude ?? ''}` })
