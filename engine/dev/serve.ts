import { servePlanner } from './server'

/** `npx tsx engine/dev/serve.ts`; any start parameter may stand in the address. */
const port = Number(process.env.PORT ?? 14700)
void servePlanner(port).then(() => console.log(`http://localhost:${port}/?isDark=true&viewMode=1`))
