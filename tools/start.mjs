// npm start: the services, the app and its address. npm run dev: the same with live reload.
// --fresh forgets what users did before.
import { spawn } from 'node:child_process'

import { browserBuild, env, expo, needsNode, packages, stop } from './prepare.mjs'

const dev = process.argv.includes('--dev')
needsNode()
await packages()
const appFolder = dev ? undefined : await browserBuild()

const { register } = await import('tsx/esm/api')
register()
const { startServices } = await import('../sandbox/start.ts')
const services = await startServices({ appFolder, fresh: process.argv.includes('--fresh') }).catch(error =>
  stop(error.message),
)

const address = services.origins.app
if (dev) {
  // If the port is taken, the bundler would offer another one, which the services don't know. So this checks the port
  // and stops.
  const { listen } = await import('../sandbox/services/service.ts')
  const free = await listen(async () => new Response(), Number(new URL(address).port)).catch(error =>
    stop(error.message),
  )
  await new Promise(resolve => free.close(resolve))
  const child = spawn('node', [expo, 'start', '--web', '--localhost', '--port', new URL(address).port], {
    env: { ...env, BROWSER: 'none' },
    stdio: 'inherit',
  })
  child.on('close', code => end(code ?? 0))
} else {
  console.log(`Rovelle is ready: ${address}\nThe e-mails that it sends: ${services.origins.accountServer}/mail`)
}

const end = code => services.close().then(() => process.exit(code))
for (const signal of ['SIGINT', 'SIGTERM']) process.once(signal, () => end(0))
