import { ReplyError, unwrap } from '@/api/reply'
import type { ServiceOrder, ServiceSku } from '@/areas/counter/api/orders'
import { computePrice } from '@/areas/counter/api/pricing'
import { getObj } from '@/areas/goods/api/goods'

interface CardService {
  /** Id of the service's entry on the customer's card. The order is paid with one use of this entry. */
  packageId: string
  userId: string
  spuId: string
}

/** Creates the payload of the order for a service that a customer pays with a card. Doesn't place the order. */
export async function prepareServiceOrder({ packageId, userId, spuId }: CardService): Promise<ServiceOrder> {
  const sku: ServiceSku | undefined = (await unwrap(getObj(spuId)))?.skus?.[0]
  if (!sku?.id) throw new ReplyError('该服务已不存在')
  const { id: skuId, freightTemplatId: freightTemplateId, shopId, salesPrice: salePrice } = sku
  const { data: price } = await computePrice({
    skuItems: [{ spuId, skuId, num: 1, parentId: '', shopId, freightTemplateId }],
    userId,
  })
  return {
    paymentType: 3,
    deliveryWay: 2,
    userAddressId: '',
    skus: [{ ...sku, skuId, packageId, quantity: 1, salePrice }],
    userId,
    staging: false,
    exitMember: true,
    paymentPrice: price?.payAmount ?? '',
  }
}
