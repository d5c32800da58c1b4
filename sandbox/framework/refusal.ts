export class Refusal extends Error {
  status = 200
}

/** Ends a request with a message for the user: as a business failure, or with an HTTP status of its own. */
export function refuse(msg: string, status = 200): never {
  throw Object.assign(new Refusal(msg), { status })
}
