/** The other windows that show this app on the same device, and share what is stored. */
export interface OtherWindows {
  /** Runs a task while no other window runs one with the same name. */
  inTurn<Result>(task: () => Promise<Result>): Promise<Result>
  /** Tells the other windows that something has changed. */
  tell(): void
}

/** `told` runs when another window reports a change. On a phone there is only one. */
export const otherWindows = (_name: string, _told: () => void): OtherWindows => ({
  inTurn: task => task(),
  tell: () => {},
})

/** Restarts the app in this window. */
export const restartWindow = (): void => {}
