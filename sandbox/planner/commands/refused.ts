import type { CommandName } from '../../../app/services/planner/protocol'
import type { Handlers } from '../page/Bridge'

/** Not built yet: each says so at once, so that nobody waits for an answer. */
export const refused = (...names: CommandName[]): Handlers =>
  Object.fromEntries(
    names.map(name => [
      name,
      () => {
        throw new Error('not available')
      },
    ]),
  )
