// Gives each test worker services of its own, on ports that nothing else here uses. It must run before the settings are
// read. Whoever tests beside somebody else on one machine chooses where theirs begin, as for the journeys.
const first = Number(process.env.JOURNEY_PORTS ?? 20_000) + Number(process.env.VITEST_POOL_ID ?? 0) * 20
const services = [
  'APP',
  'PLATFORM',
  'WEB_SERVICE',
  'TOKEN_GATEWAY',
  'ACCOUNT_SERVER',
  'AI',
  'STORAGE',
  'COMMUNITY',
  'PROJECT_CDN',
  'APP_CDN',
  'WEB_SITE',
  'COLLECTOR',
  'KEYFOLD',
  'PUSH',
]
services.forEach((name, i) => {
  process.env[`EXPO_PUBLIC_${name}_URL`] = `http://localhost:${first + i}`
})
process.env.EXPO_PUBLIC_MY_APPS_URL = process.env.EXPO_PUBLIC_KEYFOLD_URL
