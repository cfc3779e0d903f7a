/*
 * Unpacks a commit into a temporary folder, provides its packages, hands the folder to a callback
 * and deletes it afterwards, whether the callback succeeds or throws. The path is valid only until
 * the callback's promise settles.
 */
import { execFileSync } from 'node:child_process'
import { mkdtempSync, readFileSync, rmSync, symlinkSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'

/** This checkout. */
export const root = fileURLToPath(new URL('../../', import.meta.url))

/** Lends a checkout of a commit to whoever compares it with this one. */
export async function withCommit<Result>(commit: string, work: (folder: string) => Promise<Result>): Promise<Result> {
  const folder = mkdtempSync(join(tmpdir(), 'rovelle-commit-'))
  try {
    const files = execFileSync('git', ['archive', commit], { cwd: root, maxBuffer: Infinity })
    execFileSync('tar', ['-x', '-C', folder], { input: files })
    const [packages, others] = [root, folder].map(of => readFileSync(join(of, 'package-lock.json'), 'utf8'))
    // Equal lock files mean equal packages, so a link replaces the installation. The deletion
    // below removes the link, not the packages behind it.
    if (packages === others) symlinkSync(join(root, 'node_modules'), join(folder, 'node_modules'))
    else execFileSync('npm', ['ci', '--prefer-offline'], { cwd: folder })
    return await work(folder)
  } finally {
    rmSync(folder, { recursive: true })
  }
}
