import { toast } from './dialogs'

/** Puts a text on the clipboard, and says whether it is there. */
export async function copyText(text: string, successText = '复制成功'): Promise<boolean> {
  const isWritten = await navigator.clipboard?.writeText(text).then(
    () => true,
    () => false,
  )
  const isCopied = isWritten || copyWithExecCommand(text)
  toast(isCopied ? successText : '复制失败')
  return isCopied
}

/** The way of pages that come by plain http, and of web views that refuse the other. */
function copyWithExecCommand(text: string): boolean {
  const field = document.createElement('textarea')
  field.value = text
  // Without it the phone's keyboard would come up.
  field.readOnly = true
  field.style.position = 'fixed'
  document.body.append(field)
  field.select()
  const isCopied = document.execCommand('copy')
  field.remove()
  return isCopied
}
