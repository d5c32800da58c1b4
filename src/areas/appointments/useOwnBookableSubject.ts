import { getAppointInfoBySubjectId } from '@/api/account'
import { useRecord } from '@/components/requests/useRecord'
import { ownBookableSubject, saveOwnBookableSubject } from '@/store/records'
import { getUser } from '@/store/service'

/**
 * Loads the record that makes the signed-in user bookable for customers, if it isn't stored on the phone yet. The request after
 * signing in may have failed, or the shop may have created the record later.
 */
export const useOwnBookableSubject = ({ onNone }: { onNone?: () => void } = {}) =>
  useRecord(() => (ownBookableSubject().id ? undefined : getAppointInfoBySubjectId(getUser()?.id)), {
    onData: (own) => (own?.id ? saveOwnBookableSubject(own) : onNone?.()),
  })
