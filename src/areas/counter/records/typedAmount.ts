/** Why nobody can be asked for a typed amount, if so: there is nothing below a cent. */
export function refusalOfAmount(typed: string): string | undefined {
  if (!typed) return '请输入金额'
  return /^\d*\.?\d{0,2}$/.test(typed) && Number(typed) > 0 ? undefined : '请输入正确的金额'
}
