import { toast } from './dialogs'

/** Copies a text to the clipboard and shows a toast. Returns whether copying succeeded. */
export async function copyText(text: string, successText = '复制成功'): Promise<boolean> {
  const isWritten = await navigator.clipboard?.writeText(text).then(
    () => true,
    () => false,
  )
  const isCopied = isWritten || copyWithExecCommand(text)
  toast(isCopied ? successText : '复制失败')
  return isCopied
}

/** Fallback for pages loaded over HTTP and for web views that don't allow the clipboard API. */
function copyWithExecCommand(text: string): boolean {
  const field = document.createElement('textarea')
  field.value = text
  // Without `readOnly`, the phone's keyboard would open.
  field.readOnly = true
  field.style.position = 'fixed'
  document.body.append(field)
  field.select()
  const isCopied = document.execCommand('copy')
  field.remove()
  return isCopied
}
