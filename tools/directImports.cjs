// Components and theme are imported from one index each. That reads well, but would load every control at the start.
// This turns `import { TText } from '@/components'` into an import of the file that defines the name.
const { createHash } = require('node:crypto')
const { existsSync, readFileSync } = require('node:fs')
const { dirname, join } = require('node:path')

const { parse } = require('@babel/parser')

const doors = ['components', 'theme'].map(folder => ({
  name: `@/${folder}`,
  file: join(__dirname, '..', 'app', folder, 'index.ts'),
}))

/** Maps each name of an index to its file and its name there. Types are left out, since the bundle has none. */
function namesOf(file, path, names = new Map()) {
  const { program } = parse(readFileSync(file, 'utf8'), { sourceType: 'module', plugins: ['typescript', 'jsx'] })
  const resolve = source => {
    const isOurs = source.startsWith('@/')
    const base = isOurs ? join(__dirname, '..', 'app', source.slice(2)) : join(dirname(file), source)
    const found = ['.tsx', '.ts', '/index.ts'].map(end => base + end).find(candidate => existsSync(candidate))
    return found && { file: found, path: isOurs ? source : `${path}/${source.replace(/^\.\//, '')}` }
  }
  for (const statement of program.body) {
    if (statement.exportKind === 'type') continue
    const from = /^(\.|@\/)/.test(statement.source?.value) ? resolve(statement.source.value) : undefined
    if (statement.type === 'ExportAllDeclaration' && from) namesOf(from.file, from.path, names)
    if (statement.type !== 'ExportNamedDeclaration') continue
    if (statement.source && !from) continue
    for (const specifier of statement.specifiers) {
      if (specifier.exportKind !== 'type')
        names.set(specifier.exported.name, {
          path: from?.path ?? path,
          name: from ? specifier.local.name : specifier.exported.name,
        })
    }
    const { declaration } = statement
    const declared =
      declaration?.declarations?.map(({ id }) => id.name) ?? (declaration?.id ? [declaration.id.name] : [])
    if (!/^TS(Interface|TypeAlias)/.test(declaration?.type ?? ''))
      declared.forEach(name => name && names.set(name, { path, name }))
  }
  return names
}

module.exports = ({ types: t }) => {
  const tables = new Map(doors.map(({ name, file }) => [name, namesOf(file, name)]))
  return {
    visitor: {
      Program(program, { filename = '' }) {
        for (const statement of program.get('body')) {
          const table =
            statement.isImportDeclaration() &&
            statement.node.importKind !== 'type' &&
            tables.get(statement.node.source.value)
          if (!table || filename.includes(`/app/${statement.node.source.value.slice(2)}/`)) continue
          const moved = statement.node.specifiers.filter(
            ({ type, imported }) => type === 'ImportSpecifier' && table.has(imported.name),
          )
          if (!moved.length) continue
          const direct = moved.map(({ local, imported }) => {
            const { path, name } = table.get(imported.name)
            return t.importDeclaration([t.importSpecifier(local, t.identifier(name))], t.stringLiteral(path))
          })
          const rest = statement.node.specifiers.filter(specifier => !moved.includes(specifier))
          statement.replaceWithMultiple([
            ...direct,
            ...(rest.length ? [t.importDeclaration(rest, statement.node.source)] : []),
          ])
        }
      },
    },
  }
}

/** A change of an index must compile the files again that import from it. */
module.exports.version = createHash('sha1')
  .update(doors.map(({ file }) => readFileSync(file, 'utf8')).join())
  .update(readFileSync(__filename))
  .digest('hex')
