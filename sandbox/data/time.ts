const MINUTE = 60_000

/**
 * The seed's dates count back from its making, in whole minutes, so that things of the same age come in the same order
 * each time.
 */
export const daysAgo = (days: number) =>
  new Date(Math.floor(Date.now() / MINUTE) * MINUTE - days * 86_400_000).toISOString()
