import { scriptRequest } from '@/api/clients/signed'
import { unwrap } from '@/api/reply'
import type { Page, ScriptReply } from '@/api/reply'
import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { AppointOrder, AppointmentStatus } from '../records/appointment'
import type { Evaluation, Technician } from '../records/technician'
import { appointMethodNames as names } from './methods'

interface Rows<Row> {
  list?: Row[] | null
  count?: Code | null
}

const toPageFields = ({ current, size }: Page) => ({ page: current, limit: size })

const createRelatedTechniciansRequest =
  (method: string) =>
  ({ shop_id, ...page }: Page & { shop_id: string }) =>
    scriptRequest<Rows<Technician> | null>(
      method,
      { shop_id, ...toPageFields(page) },
      { route: '/php/router/admin' },
    )

/** Lists technicians of other shops who are partners of the shop. */
export const cooperateTechnician = createRelatedTechniciansRequest(names.phpAdminCooperateTechnician)
/** Lists technicians whom the shop has put on its blacklist. */
export const blacknameTechnician = createRelatedTechniciansRequest(names.phpBlackList)

/** Searches technicians of other shops by id or name. */
export const findTechniciansOfOtherShops = ({
  my_shop_id,
  keyword,
  ...page
}: Page & { my_shop_id: string; keyword?: string }): Promise<ScriptReply<Rows<Technician> | null>> =>
  scriptRequest(names.phpGetShopByLongitude, {
    my_shop_id,
    ...toPageFields(page),
    keyword,
  })

/** Loads a technician by id. `data` is undefined if the technician doesn't exist. */
export async function getTechnician(technicianId: string): Promise<{ data: Technician | undefined }> {
  const found = await unwrap(
    scriptRequest<Rows<Technician> | null>(names.phpGetShopByLongitude, { appoint_id: technicianId }),
  )
  return { data: found?.list?.find((one) => is(one.appoint_id, technicianId)) }
}

export const appointComment = ({
  appoint_id,
  ...page
}: Page & { appoint_id: string }): Promise<
  ScriptReply<(Rows<Evaluation> & { stars?: Code | null }) | null>
> =>
  scriptRequest(names.phpAppointComment, {
    appoint_id,
    ...toPageFields(page),
  })

/** Loads a technician's appointments with a certain status. `start_time` limits the list to one day. */
export const getServiceRecord = ({
  appoint_id,
  status,
  start_time,
  ...page
}: Page & { appoint_id: string; status: `${AppointmentStatus}`; start_time?: string }): Promise<
  ScriptReply<Rows<AppointOrder> | null>
> =>
  scriptRequest(
    names.phpOrderRecord,
    { ...toPageFields(page), appoint_id, type: 3, status, start_time },
    { route: '/php/router/admin' },
  )
