import { existsSync, mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

import { joinFilms } from './joinFilms'

/**
 * The finished parts of a film. They lie on the disk, so that a film that was interrupted goes on after the last one,
 * also in another process.
 */
export class FilmParts {
  private readonly folder: string
  private readonly list: string
  /** For each part, the exposure at its end: the next one begins with it. */
  private readonly exposures: number[]

  constructor(order: string) {
    this.folder = join(order, 'parts')
    this.list = join(this.folder, 'list.json')
    mkdirSync(this.folder, { recursive: true })
    this.exposures = existsSync(this.list) ? (JSON.parse(readFileSync(this.list, 'utf8')) as number[]) : []
  }

  get count(): number {
    return this.exposures.length
  }

  get exposure(): number {
    return this.exposures.at(-1) ?? 0
  }

  add(film: Uint8Array, exposure: number) {
    writeFileSync(this.file(this.count), film, { flush: true })
    this.exposures.push(exposure)
    writeFileSync(`${this.list}.new`, JSON.stringify(this.exposures), { flush: true })
    renameSync(`${this.list}.new`, this.list)
  }

  /** Makes one film of them. */
  join(film: string) {
    joinFilms(
      this.exposures.map((_, i) => this.file(i)),
      film,
    )
    rmSync(this.folder, { recursive: true })
  }

  private readonly file = (index: number) => join(this.folder, `${index}.mp4`)
}
