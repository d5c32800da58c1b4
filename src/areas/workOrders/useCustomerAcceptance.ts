import { reactive } from 'vue'
import { checkReply, ReplyError, unwrap } from '@/api/reply'
import { is } from '@/common/codes'
import { useStepDraft } from '@/components/forms/useStepDraft'
import { useValidation } from '@/components/forms/useValidation'
import { tryQuietly } from '@/components/requests/lostAnswers'
import { useAction } from '@/components/requests/useAction'
import { useRecord } from '@/components/requests/useRecord'
import { onShow, open, useOpenerData, usePage } from '@/platform/router'
import { getWorkOrder, sendWorkOrderCommand } from './api/workOrders'
import { edition } from './records/edition'
import { opinionToCode } from './records/opinion'
import type { Opinion } from './records/opinion'
import type { ServiceSummary } from './records/workCheck'
import type { WorkOrder } from './records/workOrder'
import { sendWorkOrderStepOnce } from './sendWorkOrderStepOnce'
import { showSuccessAndGoBack } from './showSuccessAndGoBack'
import { updateData } from './signature'

/** Loads the summary of the work. If there is no summary, returns an empty object, so that the customer can still sign. */
async function loadSummary(id: string) {
  const { data } = checkReply(await sendWorkOrderCommand<ServiceSummary | null>('GetServiceData', { id }))
  return { data: data ?? {} }
}

/** Loads the data of the order that the acceptance page shows. */
async function loadOrder(id: string, order_no: string): Promise<Partial<WorkOrder>> {
  const { info, goods, worker } = (await unwrap(getWorkOrder(order_no))) ?? {}
  // A link could contain the number of another order, which the customer would then see above the signature.
  if (info?.id && !is(info.id, id)) throw new ReplyError('工单编号不一致，请从工单列表重新打开')
  return {
    order_goods: goods ? [{ ...goods, payment_price: goods.sales_price }] : [],
    worker_id: worker?.id,
    worker_name: worker?.name,
    payment_price: info?.total_amount,
  }
}

/** Data and actions of the page on which a customer reads the summary of the work, rates the work and signs. */
export function useCustomerAcceptance() {
  const openerData = useOpenerData<WorkOrder>('item')
  const { id, order_no } = openerData ?? usePage().query
  const order = reactive<Partial<WorkOrder>>({ ...openerData, id, order_no })

  /**
   * Loads the order's current data. If the previous page has passed the order, errors are ignored, because the page can be shown
   * without the current price.
   */
  const loadOrderIfNeeded = (id: string, order_no: string) =>
    openerData ? tryQuietly(() => loadOrder(id, order_no)) : loadOrder(id, order_no)

  async function loadOrderAndSummary(id: string) {
    const [found, summary] = await Promise.all([
      order_no ? loadOrderIfNeeded(id, order_no) : openerData,
      loadSummary(id),
    ])
    // The previous page may have passed a price from before the customer's latest payment, so the newly loaded price is used.
    Object.assign(order, found, openerData, { payment_price: found?.payment_price })
    return summary
  }
  // The customer may make an additional payment while the page is open, so the data is reloaded on each return.
  const summary = useRecord(() => (id ? loadOrderAndSummary(id) : undefined), { refreshOnShow: true })

  const acceptanceForm = reactive({
    opinion: '非常满意' as Opinion,
    /** URL of the signature. `sheets` holds the URLs of photos of paper forms that the customer has signed. */
    signature: '',
    sheets: [] as string[],
  })
  const draft = useStepDraft('acceptance', id ?? '', acceptanceForm)

  // Whether this page is waiting for a signature. Acceptance pages of other orders may be open, too, and must ignore the
  // signature.
  let isSigning = false
  onShow(() => (isSigning = false))
  updateData.on((address) => isSigning && (acceptanceForm.signature = address))
  function sign() {
    isSigning = true
    open('workOrderPackage/pages/canvas/canvas', { id, order_no })
  }

  const { validate } = useValidation(() => ({
    signature: !acceptanceForm.signature && '请进行签名',
    sheets: edition.isRepair && !acceptanceForm.sheets.length && '验收单扫描上传',
  }))

  const { act: accept, busy } = useAction(async () => {
    if (!id || !validate()) return
    const acceptance = {
      id,
      opinion: opinionToCode(acceptanceForm.opinion),
      autograph_url: acceptanceForm.signature,
      check_status: '1',
      ...(edition.isRepair && { acceptance_image: acceptanceForm.sheets.join() }),
    }
    await sendWorkOrderStepOnce('AcceptanceService', acceptance, order_no, {
      worker_id: order.worker_id,
      stage: 'accepted',
    })
    draft.end()
    await showSuccessAndGoBack()
  })

  return { order, summary, acceptanceForm, sign, accept, busy }
}

export type Acceptance = ReturnType<typeof useCustomerAcceptance>
