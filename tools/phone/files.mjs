import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'

/** Folders of libraries without code that runs on a phone. */
const PASSED_OVER = /^(node_modules|__\w+__|build|lib|test|androidTest|example)$/

export const read = path => readFileSync(path, 'utf8')

/** All files in a folder and its subfolders whose names match. */
export const filesIn = (folder, name) =>
  readdirSync(folder, { withFileTypes: true }).flatMap(entry => {
    const path = join(folder, entry.name)
    if (!entry.isDirectory()) return name.test(entry.name) ? [path] : []
    return PASSED_OVER.test(entry.name) ? [] : filesIn(path, name)
  })

/** The pattern's groups for each place in the text where it matches. */
export const every = (text, pattern) => [...text.matchAll(pattern)].map(found => found.slice(1).find(Boolean))
