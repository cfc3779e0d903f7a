/*
 * Checks the table of notices against the packages that are installed, and the helpers that sort,
 * filter and clean its entries. The first test reads the sources, package.json and node_modules by
 * relative paths, so it has to run from the project's root after an install.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

import { displayedNotices, listOf, repositoryAddress } from './notices'

test('every library that the app imports has its notice, of the version that is installed', () => {
  const { dependencies } = JSON.parse(readFileSync('package.json', 'utf8')) as { dependencies: Record<string, string> }
  const phoneFiles = readdirSync('app', { recursive: true, encoding: 'utf8' }).filter(
    file => /\.tsx?$/.test(file) && !/\.(test|node|web)\./.test(file),
  )
  // Imports of types are left out, as nothing of them is in a build.
  const code = phoneFiles.map(file => readFileSync(`app/${file}`, 'utf8').replace(/^import type .*$/gm, '')).join('\n')
  // The quotes make the match exact: an import from 'react-native' does not count as one of
  // 'react'.
  const imported = Object.keys(dependencies).filter(
    name => code.includes(`from '${name}'`) || code.includes(`import('${name}')`),
  )
  const held = new Map(displayedNotices.map(({ libraryName, version }) => [libraryName, version]))
  // A library without a notice gives undefined here, which differs from its installed version, so
  // missing and outdated notices are both caught.
  const stale = imported.filter(
    name => held.get(name) !== JSON.parse(readFileSync(`node_modules/${name}/package.json`, 'utf8')).version,
  )
  expect(stale, 'Run `node tools/notices.mjs`').toEqual([])
})

test('our own packages are left out, and the rest is found by name', () => {
  expect(
    listOf([{ libraryName: 'zod' }, { libraryName: '@plenix/kit' }, { libraryName: 'Expo' }]).map(
      ({ libraryName }) => libraryName,
    ),
  ).toEqual(['Expo', 'zod'])
  // Both the 'git+' in front and the '.git' at the end have to go.
  expect(repositoryAddress({ libraryName: 'x', repository: { url: 'git+https://example.org/x.git' } })).toBe(
    'https://example.org/x',
  )
})
