import type { ReplyEnvelope } from '@/api/reply'
import { getSysconfig } from '@/api/system'

export const getLangs = (): Promise<ReplyEnvelope<{ lans: { value: string }[] } | null>> =>
  getSysconfig({ key: 'internationalization.config' })
