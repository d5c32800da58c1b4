/** A failed request or other step. `errMsg` usually begins with the name of the step, e.g. "request:fail timeout". */
export class Failure extends Error {
  /** Whether the user has already seen an error message. */
  isShownToUser = false
  /** Whether the back end may have made the change, although no response has arrived. */
  mayHaveSucceeded = false

  constructor(
    readonly errMsg: string,
    options?: ErrorOptions,
  ) {
    super(errMsg, options)
  }
}

/**
 * Ends an action that the user has cancelled, e.g. by leaving the page. Counts as shown to the user, because he needs no error
 * message.
 */
export class Cancellation extends Failure {
  override isShownToUser = true

  constructor() {
    super('cancel')
  }
}

/** Marks an error as already shown to the user, and returns the error. */
export function markAsShown<Told extends Failure>(failure: Told): Told {
  failure.isShownToUser = true
  return failure
}
