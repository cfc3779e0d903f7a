import type { Sentences } from './sentences'

/** Fails for a file that can't become a product. Its user is told the reason. */
export class Unusable extends Error {
  constructor(readonly reason: Reason) {
    super(reason)
  }
}

export type Reason = keyof Sentences['unusable']
