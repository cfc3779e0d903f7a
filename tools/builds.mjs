// node tools/builds.mjs journeys phones: makes the builds that these run on. `npm test` does so beside its other steps.
import { phoneBuild } from './phone/build.mjs'
import { browserBuild } from './prepare.mjs'

if (process.argv.includes('journeys')) {
  await browserBuild('gallery')
  await browserBuild('', true)
}
if (process.argv.includes('phones')) for (const platform of ['android', 'ios']) await phoneBuild(platform)
