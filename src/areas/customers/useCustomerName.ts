import { unwrap } from '@/api/reply'
import { useAbout } from '@/components/forms/useAbout'
import { useHanded } from '@/platform/router'
import { getUserInfo } from './api/customers'

/** The customer whom a form is about: lists hand his name over. */
export const useCustomerName = (id: string) =>
  useAbout(useHanded<string>(), async () => (id ? (await unwrap(getUserInfo(id)))?.nickName : undefined))
