import { addSeckillinfo } from '../api/activities'
import type { Seckill } from '../api/activities'
import { newActivity, withoutSku } from './activityForm'
import type { ActivityForm } from './activityForm'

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
    limitNum: !seckill.limitNum && '请输入库存',
    seckillPrice: !seckill.seckillPrice && '请输入秒杀价',
    picUrl: !seckill.picUrl && '请上传主图',
  }),
  save: addSeckillinfo,
}
