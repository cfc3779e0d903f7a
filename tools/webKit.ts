import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

/** Debian's packages with Safari's engine and a screen for it, and the program that is started of each. */
export const WEBKIT = { 'webkit2gtk-driver': 'WebKitWebDriver', xvfb: 'Xvfb' }

export const hasWebKit = (): boolean =>
  Object.values(WEBKIT).every(program =>
    (process.env.PATH ?? '').split(delimiter).some(folder => existsSync(join(folder, program))),
  )
