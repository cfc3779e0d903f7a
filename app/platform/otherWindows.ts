/** The other windows that show this app on the same device, and share what is stored. */
export interface OtherWindows {
  /** Runs a task while no other window runs one of the same name. */
  inTurn<Result>(task: () => Promise<Result>): Promise<Result>
  /** Says that something has changed. */
  tell(): void
}

/** `told` runs when another window says that something has changed. A phone shows the app once. */
export const otherWindows = (_name: string, _told: () => void): OtherWindows => ({
  inTurn: task => task(),
  tell: () => {},
})

/** Starts the app anew in this window. */
export const restartWindow = (): void => {}
