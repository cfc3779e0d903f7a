/*
 * Describes the native side of a phone build by searching source text, without compiling it.
 * Expo's linker names the packages that a platform takes in; their files then go through readers
 * for typed modules, older marked modules and Expo's own modules. Each reader returns objects
 * keyed by module name, or an empty one, so that the results can simply be merged.
 */
import { execFileSync } from 'node:child_process'
import { createRequire } from 'node:module'
import { basename } from 'node:path'

import { env } from '../prepare.mjs'

import { every, filesIn, read } from './files.mjs'

const require = createRequire(import.meta.url)
const REACT_NATIVE = 'node_modules/react-native'
const LINKER = 'node_modules/expo-modules-autolinking/bin/expo-modules-autolinking.js'
/** The library's code that opens values in the animations' own context, kept there as text. */
const OPENERS = 'node_modules/react-native-worklets/Common/cpp/worklets/Resources'

/**
 * Reads from the sources of the installed packages which native modules and views they bring to a phone, with their
 * functions and the type of each answer. So a new package works here at once, until the value of an answer matters.
 */
export function nativeParts(platform) {
  const isAndroid = platform === 'android'
  const native = isAndroid ? /\.(java|kt)$/ : /\.(h|mm?|swift)$/
  // The linker answers in JSON on its standard output. The limit is raised to 256 MiB because
  // execFileSync throws when output exceeds its much smaller default.
  const linked = command => {
    const words = [LINKER, command, '--platform', platform, '--json']
    return JSON.parse(execFileSync('node', words, { env, encoding: 'utf8', maxBuffer: 2 ** 28 }))
  }
  const packages = Object.values(linked('react-native-config').dependencies).map(({ root }) => root)
  // An entry with projects gives their source folders; one without them is read by its pods.
  const expoFolders = linked('resolve').modules.flatMap(
    ({ projects, pods }) => projects?.map(({ sourceDir }) => sourceDir) ?? pods.map(({ podspecDir }) => podspecDir),
  )
  const core = (isAndroid ? ['ReactAndroid/src/main'] : ['React', 'Libraries'])
    .flatMap(folder => filesIn(`${REACT_NATIVE}/${folder}`, native))
    .map(read)
    .join('\n')
  // A typed file such as NativeFoo.js counts as present if the platform's sources mention
  // "NativeFooSpec". Names ending in "Cxx" are kept without that search.
  const isInCore = (module, file) => module.endsWith('Cxx') || core.includes(`${file}Spec`)
  const marked = isAndroid ? markedForAndroid : markedForIos

  // Later entries replace earlier ones whole. A package's typed modules come last, so their exact
  // kinds win over what the marked functions suggest.
  return {
    modules: Object.assign(
      {},
      typedModules(REACT_NATIVE, isInCore),
      ...packages.flatMap(root => filesIn(root, native).map(read).map(marked)),
      ...packages.map(root => typedModules(root)),
    ),
    expoModules: Object.assign({}, ...expoFolders.flatMap(folder => filesIn(folder, native).map(read).map(described))),
    views: [REACT_NATIVE, ...packages]
      .flatMap(root => filesIn(root, /NativeComponent\.(js|ts)x?$/))
      .flatMap(file => every(read(file), /codegenNativeComponent(?:<[^(]*>)?\(\s*'(\w+)'/g)),
    openers: filesIn(OPENERS, /\.cpp$/).map(file => /R"(\w+)\((.*)\)\1"/s.exec(read(file))[2]),
  }
}

/** Modules with a typed interface. React Native lists more than each platform has, so `isKept` chooses. */
function typedModules(root, isKept = () => true) {
  // Goes down through wrappers and return types to the innermost node: a function returning a
  // PromiseTypeAnnotation becomes "Promise".
  const kindOf = ({ type, typeAnnotation, returnTypeAnnotation }) =>
    typeAnnotation || returnTypeAnnotation
      ? kindOf(typeAnnotation ?? returnTypeAnnotation)
      : type.replace('TypeAnnotation', '')
  const modulesOf = file => {
    const language = file.endsWith('.js') ? 'flow' : 'typescript'
    const [Parser] = Object.values(require(`@react-native/codegen/lib/parsers/${language}/parser`))
    return Object.values(new Parser().parseString(read(file), file).modules)
      .filter(({ spec, moduleName }) => spec && isKept(moduleName, basename(file).slice(0, -3)))
      .map(({ spec, moduleName }) => [moduleName, [...spec.methods, ...(spec.eventEmitters ?? [])]])
  }
  // The text check spares files without a module interface from being parsed.
  return Object.fromEntries(
    filesIn(root, /^Native\w+\.(js|ts)$/)
      .filter(file => read(file).includes('extends TurboModule'))
      .flatMap(modulesOf)
      .map(([name, members]) => [
        name,
        Object.fromEntries(members.map(({ name, typeAnnotation }) => [name, kindOf(typeAnnotation)])),
      ]),
  )
}

/** Finds older modules: classes with marked functions. */
const markedForAndroid = text =>
  moduleOf(
    /getName\(\)[^"]*?"(\w+)"/.exec(text)?.[1],
    text.matchAll(/@ReactMethod[^{;]*?(?:void|fun|String|boolean|double|WritableMap)\s+(\w+)\s*(\([^)]*\))/g),
  )
/**
 * If the export macro holds no name, the class name is used. The text from the method's name to
 * its opening brace shows whether it takes promise blocks.
 */
const markedForIos = text =>
  moduleOf(
    /RCT_EXPORT_MODULE\((\w+)\)/.exec(text)?.[1] ?? /@implementation (\w+)/.exec(text)?.[1],
    text.matchAll(/RCT_(?:EXPORT|REMAP)_METHOD\(\s*(\w+)([^{]*)\{/g),
  )
/**
 * Only "Promise" and "Void" are told apart here, by the parameters. Without a name or any function
 * the result is empty and adds nothing to the merge.
 */
function moduleOf(name, methods) {
  const found = [...methods].map(([, method, values]) => [method, values.includes('Promise') ? 'Promise' : 'Void'])
  return name && found.length ? { [name]: Object.fromEntries(found) } : {}
}

/** Reads Expo's modules, which describe themselves. */
function described(text) {
  // The name may be a literal, or a constant whose value is looked up in the same file: Name(NAME)
  // with NAME = "Foo" gives "Foo".
  const [, literal, constant] = /^\s*Name\((?:"(\w+)"|(\w+))\)/m.exec(text) ?? []
  const name = literal ?? (constant && new RegExp(`${constant}\\s*=\\s*"(\\w+)"`).exec(text)?.[1])
  if (!name) return {}
  // The word boundary keeps "Function" from also matching inside "AsyncFunction", which would list
  // promises as plain functions.
  const named = word => every(text, new RegExp(`\\b${word}(?:<[^(]*>)?\\(\\s*"(\\w+)"`, 'g'))
  return {
    [name]: {
      promises: named('AsyncFunction'),
      functions: named('Function'),
      classes: every(text, /\bClass\((?:"(\w+)"|(\w+)(?:::class|\.self))/g),
      props: named('Prop'),
      events: every(text, /\bEvents\(([^)]*)\)/g).flatMap(list => every(list, /"(\w+)"/g)),
    },
  }
}
