import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

/** A browser without windows, in which journeys take a quarter less time. */
export const LIGHTEST = 'chromium-headless-shell'

/**
 * What a test starts the browser with. The thorough compiler costs more than it gains before a test is over; without it,
 * the planner's tests need a quarter less computing, and journeys a twelfth.
 */
export const forTests = ['--js-flags=--no-opt']

/** The browser for tests and tools: the one that CHROMIUM names, or the lightest one on this machine. */
export function chromiumPath(): string {
  const folders = (process.env.PATH ?? '').split(delimiter)
  const places = [LIGHTEST, 'chromium', 'chromium-browser', 'google-chrome'].flatMap(name =>
    folders.map(folder => join(folder, name)),
  )
  const found = [process.env.CHROMIUM, ...places].find(path => path && isRunnable(path))
  if (!found) throw new Error('No Chromium was found on this machine: install it, or name it in CHROMIUM.')
  return found
}

function isRunnable(path: string): boolean {
  try {
    accessSync(path, constants.X_OK)
    return true
  } catch {
    return false
  }
}
