// Playwright runs this before journeys: they see the app as its source is now.
import { browserBuild } from './prepare.mjs'

export default async function freshApp() {
  if (!process.env.JOURNEY_APP) await browserBuild()
}
