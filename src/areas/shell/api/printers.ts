import { restRequest } from '@/api/clients/rest'

/** Binds a cloud printer to a shop. */
export const bindPrintDevice = (data: {
  shopId: string
  terminalNum: string
  terminalKey: string
  type: 3
  machineType: string
}) => restRequest({ url: '/mall/printer/addPrint', method: 'POST', data })
