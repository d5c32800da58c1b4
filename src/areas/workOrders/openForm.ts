import { open } from '@/platform/router'
import { edition } from './records/edition'
import type { OrderedService } from './records/workOrder'

/** Shows what the customer has filled in when he ordered. */
export const openForm = (service: OrderedService) =>
  open('workOrderPackage/pages/formDetails/formDetails', {
    item: edition.isRepair ? (service.from_id ?? '') : JSON.stringify(service),
  })
