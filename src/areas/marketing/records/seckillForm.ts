import { isCount } from '@/common/amounts'
import { addSeckillinfo } from '../api/activities'
import type { Seckill } from '../api/activities'
import { getPage } from '../api/seckillInfo'
import { hasPrice, newActivity, withoutSku } from './activityForm'
import type { ActivityForm } from './activityForm'

/** How many each customer can buy; without a number as many as there are. */
const isLimit = ({ eachLimitNum, limitNum }: Seckill) =>
  !eachLimitNum || (isCount(eachLimitNum) && Number(eachLimitNum) <= Number(limitNum))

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
  missing: (seckill) => ({
    ...withoutSku(seckill),
    name: !seckill.name && '请输入名称',
    limitNum: !isCount(seckill.limitNum) && '请输入库存',
    seckillPrice: !hasPrice(seckill.seckillPrice) && '请输入秒杀价',
    eachLimitNum: !isLimit(seckill) && '每人限购不能超过活动库存',
    picUrl: !seckill.picUrl && '请上传主图',
  }),
  save: addSeckillinfo,
  getPage,
}
