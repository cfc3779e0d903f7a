/*
 * Bundles the timing code of bigProject.ts into one minified module, runs it in separate Node
 * processes and reads the two times that each prints as JSON.
 */
import { spawnSync } from 'node:child_process'
import { mkdirSync } from 'node:fs'

import { build } from 'esbuild'

const folder = 'node_modules/.cache/rovelle/bench'
const RUNS = 9

/** Opens the largest project in new processes, with the app's own code as phones run it. Returns the medians. */
export async function bigProject() {
  mkdirSync(folder, { recursive: true })
  await build({
    stdin: {
      contents:
        "import { timeBigProject } from './tools/bench/bigProject'; console.log(JSON.stringify(timeBigProject()))",
      resolveDir: '.',
      loader: 'ts',
    },
    outfile: `${folder}/bigProject.mjs`,
    bundle: true,
    platform: 'node',
    format: 'esm',
    minify: true,
    logLevel: 'error',
    resolveExtensions: ['.node.ts', '.node.tsx', '.ts', '.tsx', '.mjs', '.js', '.json'],
    define: { 'process.env.NODE_ENV': '"production"', __DEV__: 'false' },
    banner: { js: "import { createRequire } from 'node:module'; const require = createRequire(import.meta.url);" },
  })
  // A new process each time keeps code that is already warm from shortening the next run.
  const times = Array.from({ length: RUNS }, () => {
    const { stdout, stderr } = spawnSync('node', [`${folder}/bigProject.mjs`], { encoding: 'utf8' })
    // Without output there is nothing to parse, so the process's own error text is passed on.
    if (!stdout) throw new Error(stderr)
    return JSON.parse(stdout)
  })
  // Sorts numerically and takes the fifth of nine. Each figure has its own median, so the two may
  // come from different runs.
  const median = name => times.map(time => time[name]).sort((a, b) => a - b)[Math.floor(RUNS / 2)]
  return { apply: median('apply'), parse: median('parse') }
}
