/** Errors of a form by field. Fields without an error are `false` or missing. */
export type FieldErrors = Record<string, string | false | undefined>
