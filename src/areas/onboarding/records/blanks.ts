/** Why a form can't go yet, by field: `reasons` says for each text that it needs what the user reads when there is none. */
export const blanksIn = <Field extends string>(
  form: Readonly<Record<NoInfer<Field>, string>>,
  reasons: Readonly<Record<Field, string>>,
) =>
  Object.fromEntries(
    Object.entries<string>(reasons).map(([field, reason]) => [field, !form[field as Field].trim() && reason]),
  )
