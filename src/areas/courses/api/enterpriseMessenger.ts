import { restRequest } from '@/api/clients/rest'

/** Tells the back end who the user is there, by the code of its login. */
export const getCustomCode = (data: { code: string }) =>
  restRequest({ url: '/mall/wxwork/code2Session', data })
