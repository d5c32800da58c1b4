export class Refusal extends Error {
  status = 200
}

/**
 * Ends a request with an error message for the user. The default status is 200, because the real back ends also use it for
 * business errors.
 */
export function refuse(msg: string, status = 200): never {
  throw Object.assign(new Refusal(msg), { status })
}
