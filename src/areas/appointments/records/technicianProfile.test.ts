import { expect, test } from 'vitest'
import {
  validateTechnicianProfile,
  toTechnicianProfileDraft,
  regionText,
  withJoinedPictures,
} from './technicianProfile'
import type { TechnicianRecord } from './technicianProfile'

const stored = { add_user_id: '7', avatar: 'face.jpg' }

test.each<[string, TechnicianRecord, string]>([
  ['a photo', { ...stored, picture: 'photo.jpg' }, 'photo.jpg'],
  ['no photo', { ...stored, picture: '0' }, 'face.jpg'],
  ['an empty photo address', { ...stored, picture: '' }, 'face.jpg'],
  ['neither photo nor avatar', { add_user_id: '7' }, ''],
])('selects the profile picture of a technician with %s', (_, record, sent) => {
  expect(withJoinedPictures(toTechnicianProfileDraft(record, '')).picture).toBe(sent)
})

test("keeps the fields of a technician profile that the form doesn't show", () => {
  const record = {
    ...stored,
    id: '3',
    status: 2,
    email: null,
    project: null,
    profession_picture: [''],
    identity_card_picture: ['', 'b'],
  }
  const profile = toTechnicianProfileDraft(record as unknown as TechnicianRecord, '138')
  expect(profile.profession_picture).toEqual([])
  expect(withJoinedPictures(profile)).toMatchObject({
    id: '3',
    status: 2,
    email: null,
    project: [],
    identity_card_picture: ',b',
  })
})

test.each([undefined, null, {}, { id: '3', real_name: '何晓云' }])(
  "starts a new technician profile with the user's phone number if the response is %j",
  (record) => {
    expect(toTechnicianProfileDraft(record, '13800000003')).toMatchObject({
      phone_tel: '13800000003',
      real_name: '',
    })
    expect(toTechnicianProfileDraft(record, '13800000003')).not.toHaveProperty('id')
  },
)

test.each([
  ['江苏省', '苏州市', '姑苏区', '江苏省-苏州市-姑苏区'],
  ['广东省', '东莞市', '', '广东省-东莞市-'],
  ['', '', '', ''],
])(
  'shows the region of a technician as one text: %s %s %s',
  (province_name, city_name, district_name, text) => {
    expect(
      regionText({ ...toTechnicianProfileDraft(null, ''), province_name, city_name, district_name }),
    ).toBe(text)
  },
)

test('reports missing fields of a technician profile in the order of the form', () => {
  const reasons = Object.values(validateTechnicianProfile(toTechnicianProfileDraft(null, ''))).filter(Boolean)
  expect(reasons).toEqual([
    '请上传个人正面照',
    '请填写年龄',
    '请选择性别',
    '请上传资质证书/职业证书',
    '请填写真实姓名',
    '身份证号码有误',
    '请上传身份证正反面图片',
  ])
})
