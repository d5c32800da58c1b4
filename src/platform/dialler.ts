import type { Code } from '@/common/codes'
import { t } from '@/locales'
import { copyText } from './clipboard'
import { confirm, toast } from './dialogs'
import { isNativeApp } from './system'

/**
 * Whether the dialler is just being opened. Browsers treat this like leaving the page, so the warning about unsaved input must be
 * off.
 */
export let isDialling = false

/** Opens the phone's dialler with this number. Computers usually have no dialler, so they show the number in a dialog. */
export function openDialler(text: Code | null | undefined): void {
  // Removes all characters that aren't part of phone numbers, because they could change the meaning of the `tel:` address.
  const number = String(text ?? '').replace(/[^\d+*#-]/g, '')
  if (!number) return toast('手机号码有误')
  const isComputer = !isNativeApp && matchMedia('(hover: hover) and (pointer: fine)').matches
  if (isComputer) return void offerToCopy(number)
  toast(`正在拨打 ${number}`)
  isDialling = true
  try {
    location.assign(`tel:${number}`)
  } catch (error) {
    toast(`失败:${(error as Error).message}`)
  }
  isDialling = false
}

async function offerToCopy(number: string): Promise<void> {
  const isWanted = await confirm(number, '复制', { title: '电话号码', cancelText: t('public.close') })
  if (isWanted) await copyText(number)
}
