import { build } from 'esbuild'
import { fileURLToPath } from 'node:url'

let script: Promise<string> | undefined

/**
 * For a browser to run before the planner's page starts: tests then read what the page and the app say to each other, find
 * things on the plan, and have commands refused.
 */
export const watchScript = (): Promise<string> =>
  (script ??= build({
    entryPoints: [fileURLToPath(new URL('watch.ts', import.meta.url))],
    bundle: true,
    write: false,
    format: 'iife',
  }).then(({ outputFiles }) => outputFiles[0].text))
