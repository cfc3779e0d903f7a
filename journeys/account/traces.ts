import type { Page } from '@playwright/test'

import { allTexts } from '../device'
import type { Services } from '../services'

/**
 * The page on which new users complete their profile gets the sign-in token in its address, because there is no other
 * way to hand it over.
 */
const TAKES_TOKEN = '/openid/complete-registration'

/**
 * Watches a journey from its start. The returned function lists the places where a token of the signed-in user can be
 * read; there should be none.
 */
export function secretsIn(page: Page, services: Services): () => Promise<string[]> {
  const tokens = new Set<string>()
  const written: string[] = []
  page.on('console', message => written.push(`console: ${message.text()}`))
  page.on('framenavigated', frame => {
    if (!frame.url().includes(TAKES_TOKEN)) written.push(`address: ${frame.url()}`)
  })
  page.on('response', async response => {
    if (!/\/(token|connect\/openid)$/.test(new URL(response.url()).pathname)) return
    const answer: Record<string, unknown> = await response.json().catch(() => ({}))
    for (const name of ['access_token', 'refresh_token', 'id_token', 'token'])
      if (typeof answer[name] === 'string') tokens.add(answer[name])
  })

  return async () => {
    if (tokens.size < 3) throw new Error('Nobody signed in: there was nothing to find')
    const kept = [JSON.stringify(await allTexts(page)), ...(await page.evaluate(keptByTheApp))]
    const asked = (await services.requests())
      .filter(({ path }) => !path.includes(TAKES_TOKEN))
      .map(({ path, query }) => `request: ${path} ${JSON.stringify(query)}`)
    return [...written, ...kept, ...asked]
      .filter(text => [...tokens].some(token => text.includes(token)))
      .map(text => text.slice(0, 200))
  }
}

/** Runs in the page: everything in its small storage, and the parameters of every screen that is open. */
async function keptByTheApp(): Promise<string[]> {
  const found = [
    `localStorage: ${JSON.stringify({ ...localStorage })}`,
    `sessionStorage: ${JSON.stringify({ ...sessionStorage })}`,
  ]

  type Drawn = { memoizedProps?: { route?: { name?: string; params?: object } }; child?: Drawn; sibling?: Drawn }
  const root = document.getElementById('root') as unknown as Record<string, Drawn>
  const waiting: (Drawn | undefined)[] = [
    root[Object.keys(root).find(key => key.startsWith('__reactContainer$')) ?? ''],
  ]
  for (let drawn = waiting.pop(); drawn; drawn = waiting.pop()) {
    const { name, params } = drawn.memoizedProps?.route ?? {}
    if (params) found.push(`route ${name}: ${JSON.stringify(params)}`)
    waiting.push(...[drawn.sibling, drawn.child].filter(Boolean))
  }
  return found
}
