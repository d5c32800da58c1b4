import type { Code } from '@/common/codes'
import { toast } from './dialogs'

/** Right now: browsers take it for leaving the app. */
export let isDialling = false

/** Opens the phone's dialler with a number, which computers only show. */
export function openDialler(text: Code | null | undefined): void {
  // Whatever else stands in it could lead elsewhere.
  const number = String(text ?? '').replace(/[^\d+*#-]/g, '')
  if (!number) return toast('手机号码有误')
  toast(`正在拨打 ${number}`)
  isDialling = true
  try {
    location.assign(`tel:${number}`)
  } catch (error) {
    toast(`失败:${(error as Error).message}`)
  }
  isDialling = false
}
