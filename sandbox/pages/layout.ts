import { html, raw } from 'hono/html'
import type { HtmlEscapedString } from 'hono/utils/html'

export type Html = HtmlEscapedString | Promise<HtmlEscapedString>

interface Page {
  title: string
  language?: string
  /** Picture beside the content on wide screens, above it on phones. */
  picture?: string
  /** A narrow column for forms, the whole width for pages to read. */
  form?: boolean
  head?: Html
}

/** The look that all pages of the services share with the app. */
export const page = ({ title, language = 'en', picture, form, head }: Page, content: Html) => html`<!doctype html>
<html lang="${language}">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<meta name="color-scheme" content="light dark">
<title>${title}</title>
<style>${raw(style)}</style>
${head ?? ''}
</head>
<body class="${form ? 'form' : ''}">
${picture ? html`<div class="picture" style="background-image: url('${picture}')" ></div>` : ''}
<main>
${form ? html`<p class="brand">${raw(mark)}Rovelle</p>` : ''}
${content}
</main>
<script>${raw(busy)}</script>
</body>
</html>`

/** Shows that the next page is loading, since the app shows no browser bar that would. */
const busy = `
addEventListener('submit', event => event.defaultPrevented || event.submitter?.setAttribute('aria-busy', 'true'))
addEventListener('pageshow', () => document.querySelector('[aria-busy]')?.removeAttribute('aria-busy'))
`

const mark =
  '<svg viewBox="-2 -2 28 28" aria-hidden="true"><rect x="-2" y="-2" width="28" height="28" rx="8" fill="#304ee4"/><path d="M6 20V9.6L12 4.2l6 5.4c0 3-1.9 5-4.6 5H6M13.3 14.6L18 20" fill="none" stroke="#fff" stroke-width="2.3" stroke-linecap="round" stroke-linejoin="round"/><circle cx="12" cy="9.9" r="1.4" fill="#ffd08a"/></svg>'

/** The app's typeface and its colours, light and dark. */
const style = `
@font-face { font-family: Inter; font-weight: 100 900; font-display: swap; src: url(/pages/latin.woff2) }
@font-face { font-family: Inter; font-weight: 100 900; font-display: swap; src: url(/pages/latin-ext.woff2); unicode-range: U+0100-0130, U+0132-0151, U+0154-02BA, U+1E00-1EFF, U+20A0-20AB, U+20AD-20C0 }
:root { --main: #304ee4; --paper: #fafafa; --panel: #f8f7fa; --text: #020512; --soft: #5e6066; --line: #d9dadc; --field: #85878f; --bad: #b80c09 }
@media (prefers-color-scheme: dark) { :root { --main: #a0aef3; --paper: #1a1830; --panel: #020617; --text: #fafafa; --soft: #adafb4; --line: #494a4f; --field: #797b82; --bad: #f28c8a } }
* { box-sizing: border-box }
body { margin: 0; min-height: 100dvh; background: var(--panel); color: var(--text); font: 16px/1.45 Inter, sans-serif; -webkit-font-smoothing: antialiased }
main { max-width: 960px; margin: 0 auto; padding: 24px 20px 40px }
h1 { font-size: 24px; line-height: 1.25; margin: 0 0 8px }
h2 { font-size: 16px; margin: 32px 0 8px }
p { margin: 0 0 16px }
a { color: var(--main); font-weight: 600; text-decoration: none }
a:hover { text-decoration: underline }
:focus-visible { outline: 3px solid color-mix(in srgb, var(--main) 45%, transparent); outline-offset: 2px }
.soft { color: var(--soft) }
.small { font-size: 14px }
.brand { display: flex; align-items: center; gap: 10px; font-weight: 700; font-size: 18px; margin: 0 0 28px }
.brand svg { width: 32px }
.bad { color: var(--bad); font-weight: 600 }
.picture { background: center / cover; height: 30dvh; min-height: 150px }
label { display: block; font-weight: 500; font-size: 14px; margin: 0 0 16px }
input, select, textarea { display: block; width: 100%; height: 44px; margin-top: 6px; padding: 0 12px; font: inherit; font-size: 16px; font-weight: 400; color: inherit; background: var(--paper); border: 1px solid var(--field); border-radius: 8px }
textarea { height: 96px; padding: 12px; resize: vertical }
::placeholder { color: var(--soft); opacity: 1 }
input:focus, select:focus, textarea:focus { border-color: var(--main); outline: 3px solid color-mix(in srgb, var(--main) 25%, transparent); outline-offset: 0 }
label.check { display: flex; gap: 12px; align-items: flex-start; font-weight: 400 }
label.check input { width: 20px; height: 20px; margin: 1px 0 0; flex: none; accent-color: var(--main) }
button, .button { display: inline-flex; align-items: center; justify-content: center; min-height: 44px; padding: 0 16px; border: 0; border-radius: 7px; background: #304ee4; color: #fafafa; font: inherit; font-size: 14px; font-weight: 500; cursor: pointer }
button:hover, .button:hover { background: #2237a2; text-decoration: none }
button[aria-busy]::after { content: ''; width: 16px; height: 16px; margin-left: 10px; border: 2px solid; border-right-color: transparent; border-radius: 50%; animation: turn 0.8s linear infinite }
@keyframes turn { to { rotate: 1turn } }
form > button { width: 100%; margin: 4px 0 20px }
button.plain { background: none; color: var(--main); padding: 0 12px }
.pair { display: grid; grid-template-columns: 1fr 1fr; gap: 0 12px }
.list { list-style: none; margin: 0; padding: 0; background: var(--paper); border: 1px solid var(--line); border-radius: 10px; overflow: hidden }
.list li + li { border-top: 1px solid var(--line) }
.list button { width: 100%; min-height: 64px; padding: 10px 14px; gap: 12px; justify-content: flex-start; text-align: left; background: none; color: inherit; border-radius: 0; font-size: 16px; font-weight: 400 }
.list button:hover { background: color-mix(in srgb, var(--main) 8%, transparent) }
.list strong, .list small { display: block }
.list strong { font-weight: 600 }
.list small { color: var(--soft); font-size: 13px; line-height: 1.35; overflow-wrap: anywhere }
.whole { white-space: nowrap }
.avatar { width: 40px; height: 40px; border-radius: 50%; flex: none; object-fit: cover; background: var(--line) }
@media (min-width: 800px) {
  body.form { display: grid; grid-template-columns: 1fr minmax(440px, 46%) }
  body.form .picture { height: 100dvh; position: sticky; top: 0 }
  body.form main { width: 100%; max-width: 480px; padding: 48px 32px }
  body.form main:only-child { grid-column: 1 / -1 }
}
@media (max-width: 799px) { body.form .picture + main { position: relative; margin-top: -24px; border-radius: 19px 19px 0 0; background: var(--panel); max-width: none } }
`
