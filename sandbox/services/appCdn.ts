import type { World } from './World'
import { plannerBuild } from './plannerBuild'
import { createService } from './service'
import { releases } from '../data/releases'

/** What the app reads about itself: flags, versions, news, and the build of the planner page. */
export const appCdn = (world: World) =>
  createService('appCdn', world)
    .get('/config.json', c => c.json({ services: { tavio: true }, flags: world.conditions.flags }))
    .get('/android.json', c => {
      const { minVersion, latestVersion } = world.conditions
      return c.json({ minVersion, latestVersion })
    })
    .get('/RVL_mobile_releases.json', c => c.json(releases(world.origins.storage, world.origins.webSite)))
    .get('/planner/planner.json', async c => {
      const id = world.conditions.build ?? (await plannerBuild()).id
      return c.json({ latest: id })
    })
    .get('/planner/builds/:file{.+\\.zip}', async c => {
      const { id, zip } = await plannerBuild()
      const wanted = c.req.param('file').replace(/\.zip$/, '')
      // A test can name a new build of the planner: the same page is served under that name.
      if (wanted !== id && wanted !== world.conditions.build) return c.notFound()
      return c.body(new Uint8Array(zip), 200, {
        'content-type': 'application/zip',
        'content-length': String(zip.length),
      })
    })
