/** A request that failed; `errMsg` begins with its name, as in "request:fail timeout". */
export class Failure extends Error {
  /** Whether the user has heard of it already. */
  isShownToUser = false
  /** What was to be changed may have been changed all the same: only the answer is missing. */
  mayHaveSucceeded = false

  constructor(
    readonly errMsg: string,
    options?: ErrorOptions,
  ) {
    super(errMsg, options)
  }
}

/** The same failure, for whoever has told the user of it. */
export function markAsShown<Told extends Failure>(failure: Told): Told {
  failure.isShownToUser = true
  return failure
}
