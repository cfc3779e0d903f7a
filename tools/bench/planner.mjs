import { stopwatch } from './stopwatch.mjs'

const PLAN = '/en/project/500002/3d'
const RUNS = 5
const SECONDS = 2

/**
 * Opens a house in the planner as a visitor does. Returns the time until its plan can be used, and how many commands
 * the page answers in a second.
 */
export async function timePlanner(page, appAddress) {
  const timeTo = await stopwatch(page, 'switch2DBT')
  const open = async () => {
    const ms = await timeTo(`${appAddress}${PLAN}`)
    await page.getByTestId('switch2DBT').click()
    return ms
  }
  // The first visit downloads the planner's build, so it isn't measured.
  await open()
  const times = []
  for (let i = 0; i < RUNS; i++) times.push(await open())
  const { commands, messages } = await page.evaluate(countRoundTrips, SECONDS)
  return { ms: times.sort((a, b) => a - b)[Math.floor(RUNS / 2)], commands, messages }
}

/** The sample home with the most furniture on one floor. */
const FULLEST = '/en/project/500001/3d'
/** Somebody looks at the house for so long before going down. */
const LOOK_MS = 12_000
const WAY_MS = 1500

/**
 * The longest time for which the planner stands still while somebody looks at the house, and on the way to eye height: the
 * first time, and later (ms).
 */
export async function timeEyeHeight(page, appAddress) {
  const timeTo = await stopwatch(page, 'switch2DBT')
  await timeTo(`${appAddress}${FULLEST}`)
  const [look, first, ...later] = await page.evaluate(timeStandstills, [RUNS, LOOK_MS, WAY_MS])
  return { look, first, later: Math.max(...later) }
}

async function timeStandstills([runs, look, way]) {
  const plan = document.querySelector('iframe[title=page]').contentWindow
  const go = async (mode, ms) => {
    const began = performance.now()
    let [last, longest] = [began, 0]
    plan.eval(`switchView(${mode})`)
    while (last - began < ms) {
      // Browsers let a finger go first, too.
      await scheduler.postTask(() => undefined, { priority: 'user-blocking', delay: 1 })
      const now = performance.now()
      longest = Math.max(longest, now - last)
      last = now
    }
    return longest
  }
  await go(1, way)
  // By then the house shows, and a finger may be on it.
  const times = [await go(1, look)]
  for (let i = 0; i < runs; i++) {
    if (i) await go(1, way)
    times.push(await go(2, way))
  }
  return times
}

/**
 * Counts commands and bare messages in a second. Each waits for the answer to the one before. Runs in the app's window.
 */
async function countRoundTrips(seconds) {
  const plan = document.querySelector('iframe[title=page]').contentWindow
  plan.eval("addEventListener('message', ({ data }) => { if (data.bare) parent.postMessage(data, location.origin) })")
  const perSecond = async (send, isAnswer) => {
    let answered
    const hear = ({ data }) => {
      if (isAnswer(data)) answered()
    }
    addEventListener('message', hear)
    const began = performance.now()
    let count = 0
    while (performance.now() - began < seconds * 1000) {
      const answer = new Promise(resolve => {
        answered = resolve
      })
      send(++count)
      await answer
    }
    removeEventListener('message', hear)
    return count / seconds
  }
  const FIRST_ID = 1_000_000
  let id = FIRST_ID
  const messages = await perSecond(
    count => plan.postMessage({ bare: count }, location.origin),
    data => data.bare,
  )
  const commands = await perSecond(
    () => plan.eval(`window.runAndWait(${++id}, "getFloors")`),
    data => data.text?.includes(`"requestID":${id},`),
  )
  return { messages, commands }
}

/** The frames per second of a page that draws nothing, as a yardstick. */
export async function bareFrames(page) {
  await page.goto('about:blank')
  return page.evaluate(
    seconds =>
      new Promise(resolve => {
        const began = performance.now()
        let count = 0
        const frame = () => {
          count++
          const passed = (performance.now() - began) / 1000
          if (passed < seconds) requestAnimationFrame(frame)
          else resolve(count / passed)
        }
        requestAnimationFrame(frame)
      }),
    SECONDS,
  )
}
