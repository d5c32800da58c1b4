import { request } from '@/api/layers'

/** The customers who are the shop's contacts there. */
export const getCustomList = () =>
  request<object[]>({ url: '/mall/wxwork/externalContactList', showLoading: true })

/** Tells the back end who the user is there, by the code of its login. */
export const getCustomCode = (data: { code: string }) =>
  request({ url: '/mall/wxwork/code2Session', data, showLoading: true })
