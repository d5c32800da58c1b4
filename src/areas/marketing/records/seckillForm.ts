import { amountProblem, isAtMost, isCount, isWhole } from '@/common/amounts'
import { seckills } from '../api/activities'
import type { Seckill } from '../api/activities'
import { newActivity, withoutSku } from './activityForm'
import type { ActivityForm } from './activityForm'

/** Without a number, or with 0, each customer can buy as many as there are. */
const isTooMuch = ({ eachLimitNum, limitNum }: Seckill) =>
  isWhole(eachLimitNum) && !isAtMost(eachLimitNum, limitNum)

export const seckillForm: ActivityForm<Seckill> = {
  blank: {
    ...newActivity,
    $shopId: '',
    createTime: '',
    eachLimitNum: '',
    limitNum: '',
    seckillPrice: '',
    // The phone has no field for it.
    shareTitle: '分享标题',
  },
  validate: (seckill) => ({
    ...withoutSku(seckill),
    name: !seckill.name && '请输入名称',
    limitNum: !isCount(seckill.limitNum) && '请输入库存',
    seckillPrice: amountProblem(seckill.seckillPrice, '请输入秒杀价'),
    eachLimitNum: isTooMuch(seckill) && '每人限购不能超过活动库存',
    picUrl: !seckill.picUrl && '请上传主图',
  }),
  ...seckills,
}
