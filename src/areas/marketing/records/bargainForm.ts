/*
 * Supplies the shared activity editor with what is specific to bargains: blank values, conversion
 * from and to the stored record, and checks. A stored bargain passes through `toDraft`, is edited
 * and validated, and goes back through `save`.
 */
import { validateAmount } from '@/common/amounts'
import { is, isOn } from '@/common/codes'
import { bargainApi } from '../api/activities'
import type { Bargain } from '../api/activities'
import { emptyActivityFields, periodProblem } from './activityForm'
import type { ActivityForm } from './activityForm'

export const bargainForm: ActivityForm<Bargain> = {
  blank: {
    ...emptyActivityFields,
    bargainPrice: '',
    cutMax: '',
    cutMin: '',
    cutRule: '',
    floorBuy: '0',
    launchNum: '0',
    selfCut: '0',
    sort: '',
    validBeginTime: '',
    validEndTime: '',
    validHour: '',
    validTime: [],
  },
  toDraft: (stored) => ({
    ...stored,
    spuName: stored.goodsSpu?.name ?? stored.spuName,
    // 0 means "off". All other stored values mean "on".
    floorBuy: Number(!is(stored.floorBuy, 0)),
    selfCut: Number(!is(stored.selfCut, 0)),
  }),
  // The two cut limits are compared as numbers, because as texts "9" would be higher than "10".
  // With 5 as the lowest and 3 as the highest cut, the error appears at `cutMin`.
  validate: (bargain) => ({
    spuId: !bargain.spuId && '请选择商品',
    name: !bargain.name && '请输入活动名称',
    bargainPrice: validateAmount(bargain.bargainPrice, '请设置砍价底价'),
    cutMax: validateAmount(bargain.cutMax, '请输入可砍最高金额'),
    cutMin:
      validateAmount(bargain.cutMin, '请输入可砍最低金额') ||
      (Number(bargain.cutMin) > Number(bargain.cutMax) && '可砍最低金额不能高于最高金额'),
    validTime: periodProblem(bargain),
    picUrl: !bargain.picUrl && '请上传主图',
  }),
  // The switches are '0' in a blank form but numbers after `toDraft`, so both forms are turned
  // into '1' or '0' here.
  save: (bargain, method) =>
    bargainApi.save(
      {
        ...bargain,
        floorBuy: isOn(bargain.floorBuy) ? '1' : '0',
        selfCut: isOn(bargain.selfCut) ? '1' : '0',
      },
      method,
    ),
  getPage: bargainApi.getPage,
}
