// What a phone would be given: the bundle as text, and a description of the phone that starts it.
import { existsSync, readdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

import { appSources, bundle, once, run, stop } from '../prepare.mjs'

import { generatedProject } from './generatedProject.mjs'
import { nativeParts } from './nativeParts.mjs'
import { systemConfig } from './systemConfig.mjs'

/** As in a build for users, the web site has encryption. Only then do its links lead to the app. */
const SITE = { EXPO_PUBLIC_WEB_SITE_URL: 'https://www.rovelle.example' }

/** Makes the build for "android" or "ios" in a folder of its own, where its journeys find it. */
export async function phoneBuild(platform) {
  const folder = `dist-${platform}`
  const description = join(folder, 'phone.json')
  await once(folder, [...appSources, 'tools/phone', 'tools/nativeProject'], description, async () => {
    console.log(`Building for ${platform} …`)
    // The code stays readable, so that errors name the part that failed.
    await bundle(platform, folder, { options: ['--no-bytecode', '--no-minify'], more: SITE })
    const scripts = join(folder, '_expo/static/js', platform)
    const script = join(scripts, readdirSync(scripts)[0])
    await compile(script)
    writeFileSync(
      description,
      JSON.stringify({
        platform,
        script,
        ...generatedProject(platform),
        ...nativeParts(platform),
        ...systemConfig(SITE),
      }),
    )
  })
}

/** Compiles the script as a phone's build would, because that compiler doesn't know everything that Node.js does. */
async function compile(script) {
  const folder = 'node_modules/hermes-compiler/hermesc'
  const compiler = { linux: 'linux64-bin/hermesc', darwin: 'osx-bin/hermesc', win32: 'win64-bin/hermesc.exe' }
  const path = join(folder, compiler[process.platform] ?? '')
  if (!existsSync(path)) return
  const { code, output } = await run(path, ['-O0', '-w', '-emit-binary', '-out', `${script}.compiled`, script])
  if (code) stop(`The phone's engine can't take the code:\n${output}`)
}
