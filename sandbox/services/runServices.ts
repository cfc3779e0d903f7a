import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll } from 'vitest'

import {
  DEFAULT_API_CONFIG,
  DEFAULT_API_USER_AUTH_CONFIG,
  FURNITUREDETECTION_API_CONFIG,
} from '../../app/services/api/config'
import { startServices } from '../start'

/**
 * Runs the services for the tests of a file, at the addresses that the app asks. Their data folder is deleted at the
 * end. The app waits for their answers as long as they take: a busy machine may need more than the seconds that users get.
 */
export function runServices(): void {
  for (const config of [DEFAULT_API_CONFIG, DEFAULT_API_USER_AUTH_CONFIG, FURNITUREDETECTION_API_CONFIG])
    config.timeout = 0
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
