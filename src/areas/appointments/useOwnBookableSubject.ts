import { getAppointInfoBySubjectId } from '@/api/account'
import { useRecord } from '@/components/requests/useRecord'
import { ownBookableSubject, saveOwnBookableSubject } from '@/store/records'
import { getUser } from '@/store/service'

/**
 * For pages that need to know what customers book the signed-in user by. The sign-in asks only once, on a bad connection in
 * vain, and a shop may make somebody bookable later: what is missing is asked for here.
 */
export const useOwnBookableSubject = ({ onNone }: { onNone?: () => void } = {}) =>
  useRecord(() => (ownBookableSubject().id ? undefined : getAppointInfoBySubjectId(getUser()?.id)), {
    onData: (own) => (own?.id ? saveOwnBookableSubject(own) : onNone?.()),
  })
