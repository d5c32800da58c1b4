import type { Part } from '../../app.ts'
import { table } from '../../frame/rows.ts'
import { idsOf, picture } from '../../frame/values.ts'

/** What customers have filled in with an order: one form for a repair, one for a service. */
function sampleForms() {
  const id = idsOf('remarkgroupuserecord')
  const device = { url: picture('cup') }
  return [
    {
      id: id(),
      items: [
        { name: '紧急程度', type: 4, value: [{ key: '', value: '紧急' }] },
        { name: '故障描述', type: 3, value: ['咖啡机开机后不出水，面板显示 E07，昨天已经断电重启过两次。'] },
        { name: '报修语音', type: 8, value: [{ url: '/sandbox/sounds/notice.wav' }] },
        { name: '现场照片', type: 6, value: [device, { url: picture('logo') }] },
      ],
    },
    {
      id: id(),
      items: [
        { name: '期望时间', type: 1, value: ['2026-12-24 09:00', '2026-12-24 12:00'] },
        { name: '联系人', type: 2, value: ['欧阳晓梅'] },
        { name: '护理部位', type: 5, value: [{ key: '肩颈', value: ['左侧', '右侧'] }] },
        { name: '附件', type: 7, value: [{ type: 'file', path: device.url, name: '体检报告.svg' }] },
      ],
    },
  ]
}

export const forms: Part = (api) => {
  const forms = table(sampleForms())
  api.get('/mall/remarkGroupUseRecord/item/:id', ({ params }) => forms.get(params.id).items)
}
