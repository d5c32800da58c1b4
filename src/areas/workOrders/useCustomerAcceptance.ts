import { reactive } from 'vue'
import { checkReply, unwrap } from '@/api/reply'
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

/** There may be nothing to tell; the customer signs all the same. */
async function loadSummary(id: string) {
  const { data } = checkReply(await sendWorkOrderCommand<ServiceSummary | null>('GetServiceData', { id }))
  return { data: data ?? {} }
}

/** What the page shows of the order itself. */
async function loadOrder(order_no: string): Promise<Partial<WorkOrder>> {
  const { info, goods, worker } = (await unwrap(getWorkOrder(order_no))) ?? {}
  return {
    order_goods: goods ? [{ ...goods, payment_price: goods.sales_price }] : [],
    worker_id: worker?.id,
    worker_name: worker?.name,
    payment_price: info?.total_amount,
  }
}

/** The customer looks at what was done for him, says how content he is, and signs. */
export function useCustomerAcceptance() {
  const openerData = useOpenerData<WorkOrder>('item')
  const order = reactive<Partial<WorkOrder>>({ ...(openerData ?? usePage().query) })
  const { id, order_no } = order

  /** What the list has handed over is enough to sign for: only the sum is left out where the order can't be read again. */
  const loadOrderIfNeeded = (order_no: string) =>
    openerData ? tryQuietly(() => loadOrder(order_no)) : loadOrder(order_no)

  async function loadOrderAndSummary(id: string) {
    const [found, summary] = await Promise.all([
      order_no ? loadOrderIfNeeded(order_no) : openerData,
      loadSummary(id),
    ])
    // The list may be older than what the customer has paid last.
    Object.assign(order, found, openerData, { payment_price: found?.payment_price })
    return summary
  }
  // The customer may pay a top-up while the sheet is open.
  const summary = useRecord(() => (id ? loadOrderAndSummary(id) : undefined), { refreshOnShow: true })

  const acceptanceForm = reactive({
    opinion: '非常满意' as Opinion,
    /** Addresses: of the signature, and of the photographed sheets that he has signed on paper. */
    signature: '',
    sheets: [] as string[],
  })
  const draft = useStepDraft('acceptance', id ?? '', acceptanceForm)

  // Another order's acceptance may lie above or below this one.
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
