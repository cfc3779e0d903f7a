// Callers are checked against the phone's file only: here each twin is compared with it.
type Same<_Phone, _Twin extends _Phone> = true

/**
 * The type checker does all the work here, and nothing of this is left at run time. An entry
 * compiles only if the twin's exports can stand in for the phone's: a missing export or an
 * incompatible type is an error at its line, while additional exports are allowed. A new twin
 * needs its own entry, unless it declares its exports with the phone's type itself, as transfer
 * and unpack do.
 */
export type Twins = [
  Same<typeof import('./alert'), typeof import('./alert.web')>,
  Same<typeof import('./alert'), typeof import('./alert.node')>,
  Same<typeof import('./back'), typeof import('./back.web')>,
  Same<typeof import('./crashReporter'), typeof import('./crashReporter.web')>,
  Same<typeof import('./crashReporter'), typeof import('./crashReporter.node')>,
  Same<typeof import('./device'), typeof import('./device.web')>,
  Same<typeof import('./device'), typeof import('./device.node')>,
  Same<typeof import('./deviceServer'), typeof import('./deviceServer.web')>,
  Same<typeof import('./files'), typeof import('./files.web')>,
  Same<typeof import('./files'), typeof import('./files.node')>,
  Same<typeof import('./links'), typeof import('./links.web')>,
  Same<typeof import('./links'), typeof import('./links.node')>,
  Same<typeof import('./locale'), typeof import('./locale.web')>,
  Same<typeof import('./locale'), typeof import('./locale.node')>,
  Same<typeof import('./network'), typeof import('./network.node')>,
  Same<typeof import('./secrets'), typeof import('./secrets.web')>,
  Same<typeof import('./secrets'), typeof import('./secrets.node')>,
  Same<typeof import('./stack'), typeof import('./stack.web')>,
  Same<typeof import('./useLinking'), typeof import('./useLinking.web')>,
  Same<typeof import('./WebPage'), typeof import('./WebPage.web')>,
]
