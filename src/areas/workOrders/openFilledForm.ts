import { open } from '@/platform/router'
import type { OrderedService } from './records/workOrder'

/** Shows what the customer has filled in when he ordered. */
export const openFilledForm = (service: OrderedService) =>
  open('workOrderPackage/pages/formDetails/formDetails', { item: service.from_id })
