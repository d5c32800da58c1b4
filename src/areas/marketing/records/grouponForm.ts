/*
 * Supplies the shared activity editor with the blank values, conversions and checks for group
 * purchases. The period exists twice in a draft, as separate begin and end times and as the pair
 * `validTime`.
 */
import { validateAmount } from '@/common/amounts'
import { isEmpty } from '@/common/codes'
import { grouponApi } from '../api/activities'
import type { Groupon } from '../api/activities'
import { emptyActivityFields, periodProblem, validateActivityGoods } from './activityForm'
import type { ActivityForm } from './activityForm'

export const grouponForm: ActivityForm<Groupon> = {
  blank: {
    ...emptyActivityFields,
    $shopId: '',
    createTime: '',
    duration: '',
    grouponNum: '',
    grouponPrice: '',
    grouponRule: '',
    sort: '',
    validBeginTime: '',
    validEndTime: '',
    validTime: [],
  },
  // The pair is rebuilt from the stored times. `periodProblem` reads the separate times, although
  // its error is reported under `validTime`.
  toDraft: (stored) => ({ ...stored, validTime: [stored.validBeginTime, stored.validEndTime] }),
  validate: (groupon) => ({
    ...validateActivityGoods(groupon),
    name: !groupon.name && '请输入名称',
    grouponPrice: validateAmount(groupon.grouponPrice, '请输入拼团价格'),
    grouponNum: !groupon.grouponNum && '请选择拼团人数',
    validTime: periodProblem(groupon),
    picUrl: !groupon.picUrl && '请上传主图',
    shareTitle: !groupon.shareTitle && '请输入分享标题',
    grouponRule: !groupon.grouponRule && '请输入拼团规则',
    sort: isEmpty(groupon.sort) && '请输入排序',
  }),
  // An empty duration is not an error in `validate`; it is replaced by '24' only in the saved
  // copy, so the form itself keeps the empty value.
  save: (groupon, method) =>
    grouponApi.save({ ...groupon, duration: isEmpty(groupon.duration) ? '24' : groupon.duration }, method),
  getPage: grouponApi.getPage,
}
