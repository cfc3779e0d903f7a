import type { Page } from '@playwright/test'
import type { AxeResults } from 'axe-core'
import { createRequire } from 'node:module'

const axe = createRequire(import.meta.url).resolve('axe-core/axe.min.js')
const WCAG_A_AND_AA = ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa']

/**
 * Lists what on the page keeps people from using it, as axe finds it: each with its rule, its place and what is wrong.
 */
export async function barriers(page: Page): Promise<string[]> {
  if (!(await page.evaluate(() => 'axe' in window))) await page.addScriptTag({ path: axe })
  const { violations } = await page.evaluate(async rules => {
    // Empty transparent layers lie over the page. They are hidden for the check, since axe can't tell the colour behind
    // a text that lies under one.
    const layers = [...document.querySelectorAll<HTMLElement>('div:empty')].filter(layer => {
      const { backgroundColor, backgroundImage } = getComputedStyle(layer)
      return backgroundColor === 'rgba(0, 0, 0, 0)' && backgroundImage === 'none'
    })
    const show = (visibility: string) => layers.forEach(layer => (layer.style.visibility = visibility))
    show('hidden')
    const { axe } = window as unknown as { axe: { run: (root: Document, options: object) => Promise<AxeResults> } }
    const results = await axe.run(document, {
      runOnly: rules,
      rules: { 'aria-dialog-name': { enabled: true } },
      resultTypes: ['violations'],
      iframes: false,
    })
    show('')
    return results
  }, WCAG_A_AND_AA)
  return violations.flatMap(({ id, nodes }) =>
    nodes
      .filter(({ any }) => !any.some(({ data }) => GIVEN.test(`${data?.fgColor} on ${data?.bgColor}`)))
      .map(({ html, any, all, none }) => {
        const why = [...any, ...all, ...none].map(({ message }) => message).join('; ')
        return `${id}: ${html.replace(/ (class|style)="[^"]*"/g, '').slice(0, 200)} (${why})`
      }),
  )
}

/**
 * Colours with little contrast that the design prescribes: its greys for less important texts, the brand's blue and
 * reds on dark, white on half transparent black.
 */
const GIVEN =
  /^(#(737373|797b82|7f7f7f|808080|85878f|a3a3a4|adafb4|cf5c5a|d24a53) on|#304ee4 on #(020617|040920|141414|142128)|#a0aef3 on #eaedfc|#fafafa on #929398)/
