/** Error messages of a form, by field. Valid fields are `false` or missing. */
export type FieldErrors = Record<string, string | false | undefined>
