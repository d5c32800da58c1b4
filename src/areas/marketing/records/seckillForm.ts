import { validateAmount, isAtMost, isPositiveWholeNumber, isWholeNumber } from '@/common/amounts'
import { seckillApi } from '../api/activities'
import type { Seckill } from '../api/activities'
import { emptyActivityFields, validateActivityGoods } from './activityForm'
import type { ActivityForm } from './activityForm'

/** Whether the limit per customer is higher than the stock. Always false if the limit is empty or 0, which means unlimited. */
const exceedsStock = ({ eachLimitNum, limitNum }: Seckill) =>
  isWholeNumber(eachLimitNum) && !isAtMost(eachLimitNum, limitNum)

export const seckillForm: ActivityForm<Seckill> = {
  blank: {
    ...emptyActivityFields,
    $shopId: '',
    createTime: '',
    eachLimitNum: '',
    limitNum: '',
    seckillPrice: '',
    // The flash sale form has no input field for the share title, so a fixed text is sent.
    shareTitle: '分享标题',
  },
  validate: (seckill) => ({
    ...validateActivityGoods(seckill),
    name: !seckill.name && '请输入名称',
    limitNum: !isPositiveWholeNumber(seckill.limitNum) && '请输入库存',
    seckillPrice: validateAmount(seckill.seckillPrice, '请输入秒杀价'),
    eachLimitNum: exceedsStock(seckill) && '每人限购不能超过活动库存',
    picUrl: !seckill.picUrl && '请上传主图',
  }),
  ...seckillApi,
}
