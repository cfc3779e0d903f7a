import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll } from 'vitest'

import { startServices } from '../start'

/**
 * Runs the services for the tests of a file, at the addresses that the app asks. Their data folder is deleted at the
 * end.
 */
export function runServices(): void {
  let end = async () => {}
  beforeAll(async () => {
    const dataFolder = mkdtempSync(join(tmpdir(), 'rovelle-services-'))
    const services = await startServices({ dataFolder })
    end = async () => {
      await services.close()
      rmSync(dataFolder, { recursive: true })
    }
  })
  afterAll(() => end())
}
