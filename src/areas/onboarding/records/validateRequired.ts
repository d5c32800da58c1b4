import type { FieldErrors } from '@/common/fieldErrors'
/** Why a form can't go yet, by field: `messages` has the error text of each required field. */
export const validateRequired = <Field extends string>(
  form: Readonly<Record<NoInfer<Field>, string>>,
  messages: Readonly<Record<Field, string>>,
): FieldErrors =>
  Object.fromEntries(
    Object.entries<string>(messages).map(([field, message]) => [
      field,
      !form[field as Field].trim() && message,
    ]),
  )
