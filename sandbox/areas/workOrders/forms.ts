/*
 * Serves the answers that customers gave in order forms, so that a work order can show them. Two
 * sample forms are put into a table once, when the endpoints are set up, and a request picks one
 * by its id.
 */
import type { EndpointGroup } from '../../api.ts'
import { createTable } from '../../framework/createTable.ts'
import { sampleIdGenerator, samplePicturePath } from '../../framework/values.ts'

/** Returns two sample forms that customers filled in with their orders: one for a repair, one for another service. */
function sampleForms() {
  const id = sampleIdGenerator('remarkgroupuserecord')
  // The `type` of an item decides the shape of its `value`. Types 1, 2 and 3 hold plain texts,
  // type 4 pairs of a key and one text, and type 5 pairs of a key and several texts. Types 6 and 8
  // hold objects with a `url`, and type 7 entries with their own type, path and name. The list can
  // be empty, as in the second form's voice message.
  return [
    {
      id: id(),
      items: [
        { name: '紧急程度', type: 4, value: [{ key: '', value: '紧急' }] },
        { name: '故障描述', type: 3, value: ['开机后不出水，面板显示 E07，昨天已经断电重启过两次。'] },
        { name: '报修语音', type: 8, value: [{ url: '/sandbox/sounds/repair.mp3' }] },
        {
          name: '现场照片',
          type: 6,
          value: ['cup', 'tools/repair', 'card'].map((name) => ({ url: samplePicturePath(name) })),
        },
        {
          name: '视频和资料',
          type: 7,
          value: [
            { type: 'video', path: '/sandbox/pictures/lesson.webm', name: '故障现象.webm' },
            { type: 'file', path: '/sandbox/pages/contract.pdf', name: '购买合同.pdf' },
          ],
        },
        { name: '设备型号', type: 2, value: ['KF-26 商用款'] },
        {
          name: '已经试过',
          type: 5,
          value: [
            { key: '电源', value: ['重新插拔', '更换插座'] },
            { key: '进水', value: ['检查阀门'] },
          ],
        },
        { name: '期望时间', type: 1, value: ['09:00', '12:00'] },
      ],
    },
    {
      id: id(),
      items: [
        { name: '期望时间', type: 1, value: ['2026-12-24 09:00', '2026-12-24 12:00'] },
        { name: '联系人', type: 2, value: ['欧阳晓梅'] },
        {
          name: '房屋情况',
          type: 4,
          value: [
            { key: '楼层', value: '18' },
            { key: '电梯', value: '有' },
          ],
        },
        { name: '清洗部位', type: 5, value: [{ key: '厨房', value: ['油烟机', '灶台'] }] },
        { name: '语音留言', type: 8, value: [] },
      ],
    },
  ]
}

export const customerFormAnswerEndpoints: EndpointGroup = (api) => {
  const forms = createTable(sampleForms())
  // Replies with the items alone, without the form's id.
  api.get('/mall/remarkGroupUseRecord/item/:id', ({ params }) => forms.get(params.id).items)
}
