import { open } from '@/platform/router'
import type { OrderedService } from './records/workOrder'

/** Opens the form that the customer filled in with the order. */
export const openFilledForm = (service: OrderedService) =>
  open('workOrderPackage/pages/formDetails/formDetails', { item: service.from_id })
