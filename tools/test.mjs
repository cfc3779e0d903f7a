// npm test: types, lint, the rules between folders, logic, journeys, also on both phone builds.
// --only=types,lint,rules,logic,journeys,phones runs some of them. The last line counts what passed and what failed.
import { readdirSync, readFileSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { tmpdir } from 'node:os'

import { browser, browserBuild, env, needsNode, packages, run, start, stop, webKit } from './prepare.mjs'

const only = process.argv
  .find(argument => argument.startsWith('--only='))
  ?.slice('--only='.length)
  .split(',')
const wanted = name => !only || only.includes(name)

needsNode()
await packages()

const totals = { passed: 0, failed: 0 }
/**
 * What failed apart from journeys. It is repeated at the end: of a run on another machine only the end of the output may
 * be left.
 */
const early = []
// Prints the totals as the last line, also when a build fails and ends the command.
process.on('exit', code => {
  if (early.length) console.log(`\nFailed apart from journeys:\n${early.join('\n')}`)
  if (noWebKit)
    console.log(`\nThe journey through WebKit, Safari’s engine, didn’t run. It can’t be installed:\n${noWebKit}`)
  console.log(`\n${totals.passed} passed, ${totals.failed + (code && !isComplete ? 1 : 0)} failed`)
})
let isComplete = false
let noWebKit

/** Builds run beside the other steps, one after the other. Their output is shown when a step needs them. */
const build = name => wanted(name) && run('node', ['tools/builds.mjs', name])
const forJourneys = build('journeys')
const forPhones = Promise.resolve(forJourneys).then(() => build('phones'))

/** Runs a step that has no single tests: it counts as one. What it says is shown as a whole, as others run beside it. */
async function step(name, ...args) {
  if (!wanted(name)) return
  const { code, output } = await run('npx', args)
  console.log(`— ${name}: ${args[0]}\n${output.trim()}`)
  totals[code ? 'failed' : 'passed']++
  if (code) early.push(`npx ${args.join(' ')}\n${output.trim()}`)
}

/** One after the other, and after the largest build: together they would take more memory than small machines have. */
const checks = Promise.resolve(forJourneys).then(async () => {
  await step('types', 'tsc', '--noEmit', '-p', '.')
  await step('lint', 'eslint', '.', '--max-warnings', '0')
  await step('lint', 'prettier', '--check', '.')
  await step('rules', 'depcruise', 'app', 'engine', 'sandbox', 'gallery', 'journeys', 'tools', '--output-type', 'err')
})
if (wanted('logic') || wanted('journeys') || wanted('phones')) await browser()
const forWebKit = wanted('journeys') && webKit()
if (wanted('logic')) {
  const report = join(tmpdir(), `rovelle-logic-${process.pid}.json`)
  const code = await show('logic', 'npx', [
    'vitest',
    'run',
    '--reporter=default',
    '--reporter=json',
    `--outputFile.json=${report}`,
  ])
  const { numPassedTests, numFailedTests, testResults = [] } = result(report)
  for (const { name, message, assertionResults } of testResults) {
    if (message) early.push(`${name}: ${message}`)
    for (const { fullName, failureMessages } of assertionResults)
      if (failureMessages.length) early.push(`${name}: ${fullName}\n${failureMessages.join('\n')}`)
  }
  add(numPassedTests, numFailedTests, code)
}
if (wanted('journeys')) {
  await built(forJourneys)
  noWebKit = await forWebKit
  await journeys('journeys', 'journeys/playwright.config.ts', { JOURNEY_APP: await browserBuild('', true) })
}
if (wanted('phones')) {
  await built(forPhones)
  await journeys('phones', 'journeys/phone/playwright.config.ts')
}
await checks

isComplete = true
process.exit(totals.failed ? 1 : 0)

async function built(building) {
  console.log('— builds')
  const { code, output } = await building
  if (code) stop(output.trim())
}

async function journeys(name, config, more = {}) {
  const report = join(tmpdir(), `rovelle-${name}-${process.pid}.json`)
  const words = ['playwright', 'test', '-c', config, '--reporter=list,json']
  const code = await show(name, 'npx', words, { ...more, PLAYWRIGHT_JSON_OUTPUT_NAME: report })
  const { expected, unexpected, flaky } = result(report).stats ?? {}
  if (unexpected) showPages()
  add(expected, (unexpected ?? 0) + (flaky ?? 0), code)
}

/** Prints what the pages of failed journeys showed: of a run on another machine only the output is left. */
function showPages() {
  for (const file of readdirSync('test-results', { recursive: true })) {
    if (!file.endsWith('error-context.md')) continue
    const [page] = /```yaml[^]*?```/.exec(readFileSync(join('test-results', file), 'utf8')) ?? []
    if (page) console.log(`\n${file}\n${page.slice(0, 6000)}`)
  }
}

/** Adds to the totals. A run that failed without naming a test counts as one failure. */
function add(passed = 0, failed = 0, code) {
  totals.passed += passed
  totals.failed += failed || (code ? 1 : 0)
}

function result(path) {
  try {
    return JSON.parse(readFileSync(path, 'utf8'))
  } catch {
    return {}
  } finally {
    rmSync(path, { force: true })
  }
}

function show(name, command, args, more = {}) {
  console.log(`— ${name}`)
  return new Promise(resolve =>
    // What the system has ended has no code.
    start(command, args, { env: { ...env, ...more }, stdio: 'inherit' }).on('close', code => resolve(code ?? 1)),
  )
}
