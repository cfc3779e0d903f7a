/*
 * Keeps the app's files in a new temporary folder, made once when the module loads, so each run
 * starts empty. Paths are joined to that root, and reading what doesn't exist gives an empty
 * answer instead of an error.
 */
import { mkdtempSync } from 'node:fs'
import { cp, mkdir, readdir, readFile, rename, rm, stat, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { fileURLToPath, pathToFileURL } from 'node:url'

import type { Files } from './files'

const root = mkdtempSync(join(tmpdir(), 'rovelle-device-'))
const at = (path: string) => join(root, path)

export const files: Files = {
  read: path => readFile(at(path), 'utf8').catch(ifMissing(undefined)),
  readBytes: path =>
    readFile(at(path))
      .then(bytes => new Uint8Array(bytes))
      .catch(ifMissing(undefined)),
  async write(path, content) {
    await mkdir(dirname(at(path)), { recursive: true })
    // Written beside the target and then renamed over it, as a rename swaps the content in one
    // step: a reader never meets half a file.
    await writeFile(at(`${path}.writing`), content)
    await rename(at(`${path}.writing`), at(path))
  },
  list: folder => readdir(at(folder)).catch(ifMissing<string[]>([])),
  kind: path =>
    stat(at(path))
      .then(found => (found.isDirectory() ? ('folder' as const) : ('file' as const)))
      .catch(ifMissing(undefined)),
  makeFolder: async path => void (await mkdir(at(path), { recursive: true })),
  async copy(from, to) {
    await rm(at(to), { recursive: true, force: true })
    await cp(at(from), at(to))
  },
  async bring(address, to) {
    await mkdir(dirname(at(to)), { recursive: true })
    await cp(fileURLToPath(address), at(to))
  },
  remove: path => rm(at(path), { recursive: true, force: true }),
  uri: path => pathToFileURL(at(path)).href,
}

/**
 * ENOTDIR also means missing: it comes when a part of the path is a file, as for `a/b` where `a`
 * is one. Other errors are thrown on.
 */
function ifMissing<T>(value: T) {
  return (error: NodeJS.ErrnoException) => {
    if (error.code === 'ENOENT' || error.code === 'ENOTDIR') return value
    throw error
  }
}
