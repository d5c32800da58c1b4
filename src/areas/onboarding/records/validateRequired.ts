import type { FieldErrors } from '@/common/fieldErrors'
/** Returns an error for each required field that is empty. `messages` contains the error texts by field. */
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
