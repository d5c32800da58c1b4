import { expect, test } from 'vitest'
import { newBuyerDetails, fillMissingDetails } from './buyerDetails'

const blank = newBuyerDetails()

test.each([
  [
    "fills empty details of a card buyer with the customer's data",
    { nickName: '欧阳晓梅', phone: '13812345678', sex: 2, birthday: '1988-07-12 00:00:00' },
    blank,
    { nickName: '欧阳晓梅', sex: '2', birthday: '1988-07-12', remark: '' },
  ],
  [
    'keeps the entered details of a card buyer',
    { nickName: '晓梅', phone: '13812345678', birthday: '1988-07-12' },
    { ...blank, nickName: '欧阳晓梅', birthday: '1988-12-07', remark: '常客' },
    { nickName: '欧阳晓梅', sex: '1', birthday: '1988-12-07', remark: '常客' },
  ],
  [
    'leaves unknown details of a card buyer empty and ignores a phone number as name',
    { nickName: '13911112222', phone: '13911112222', sex: 0, birthday: null },
    blank,
    blank,
  ],
])('%s', (_, customer, notes, filled) => {
  expect(fillMissingDetails(notes, customer)).toEqual(filled)
})
