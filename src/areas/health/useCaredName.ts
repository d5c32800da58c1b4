import { useHanded, usePage } from '@/platform/router'
import { caredFile } from './caredFile'

/** The name of the customer whom the page is about: the page below knows it, and after a reload his file does. */
export function useCaredName() {
  const { userId = '', id, realName } = usePage().query
  const name = useHanded<string>() ?? realName
  return async () => name ?? (await caredFile(userId, id))?.realName
}
