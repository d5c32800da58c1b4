import { describe, expect, test } from 'vitest'
import * as app from '../src/api/clients/signature.ts'
import { defaultSettings, type Settings } from './settings.ts'
import { toTextForSigning, sortedSignature, signatureInGivenOrder } from './signatures.ts'

const { signingKey, packageSigningKey, utilityKey, tenant_id } = defaultSettings() as unknown as Settings

// The expected values were computed with `printf '%s' TEXT | md5sum` from texts written by hand.

const lesson = {
  user_token: 'token',
  page: 1,
  id_card: '320501',
  id: 7,
  Zone: 9,
  image: 'https://example.com/a.png',
  name: '小桥 美术&书法',
  lessons: ['b', 'a', null, 3],
  params: { b_user_id: '1' },
  price: 2.5,
  open: true,
  note: '',
  remark: null,
  gone: undefined,
  sign: 'of an earlier call',
  method: 'education.lesson_getManagerLessonList',
  tenant_id,
  timestamp: '2026-12-22 10:36:45',
}

const print = {
  code: 'ZK-20261222-01',
  shop: { name: '城南鲜果', floor: 2, tags: ['水果'] },
  goods: [{ id: 1 }],
  image: 'a.png',
  tenant_id,
  timestamp: '2026-12-22 10:36:45',
  store_id: '1000000000000000001',
  nickName: '吴美玲',
}

const subjects = (tenant: string) => ({
  page: 1,
  user_name: '吴美玲',
  nickname: '美玲',
  app: 'a',
  act: 'b',
  image_file_: 'c',
  image: 'x.png',
  image_file_storeImageUpload: 'a',
  ids: ['3', '1', '2'],
  params: { shopId: '1' },
  price: 0.5,
  open: true,
  city: '',
  title: '提现协议 100%',
  method: 'Appoint.appintmentList',
  tenant_id: tenant,
  user_token: 'abc',
  timestamp: 1797906000000,
})

// The app and the local back end have separate code for signatures, so the tests run with both.
describe.each([
  { by: 'the local back end', sorted: sortedSignature, utility: signatureInGivenOrder },
  {
    by: 'the app',
    sorted: (fields, key, textOf) => app.signFields(app.withoutSignature(fields), key, textOf),
    utility: app.md5Data,
  } satisfies { by: string; sorted: typeof sortedSignature; utility: typeof signatureInGivenOrder },
])('signatures computed by $by', ({ sorted, utility }) => {
  test('computes the signature of sorted request fields', () => {
    expect(sorted(lesson, signingKey)).toBe('2B6697CCEDA1F81EE70BEE27320286E5')
    expect(sorted(lesson, packageSigningKey)).toBe('41EFB50059BF2D264624D36BC53ECA6C')
    expect(sorted(print, signingKey, toTextForSigning)).toBe('122EBE785D5AB4F7017CDE4EFB3282D0')
  })

  // The signing key is computed from the tenant's id, which has more digits than a JavaScript number can hold. The app and the
  // local back end must round the id in the same way.
  test.each([
    [tenant_id, '45fe11b4da0fd786825d38580b55b22f'],
    ['1465120394857263999', '43b86af2405f7521c99b7e931c09ca08'],
  ])('computes a signature with the key of tenant %s', (tenant, sign) => {
    expect(utility(subjects(tenant), tenant, utilityKey)).toBe(sign)
  })
})
