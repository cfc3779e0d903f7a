// Playwright runs this before journeys: they see the app as its source is now, and those of the kit its gallery.
import { browserBuild } from './prepare.mjs'

export default async function freshApp() {
  if (process.env.JOURNEY_APP) return
  await browserBuild()
  if (process.argv.some(word => word.includes('kit/'))) await browserBuild('gallery')
}
