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
${picture ? html`<div class="picture" style="background-image: url('${picture}')" role="img" aria-label="A furnished living room"></div>` : ''}
<main>
${form ? html`<p class="brand">${raw(mark)}Rovelle</p>` : ''}
${content}
</main>
</body>
</html>`

const mark =
  '<svg viewBox="0 0 32 32" aria-hidden="true"><rect width="32" height="32" rx="9" fill="#304ee4"/><path d="M8 15.5 16 8l8 7.5V24h-5.5v-5.5h-5V24H8z" fill="none" stroke="#fff" stroke-width="2.4" stroke-linejoin="round"/></svg>'

const style = `
:root { --main: #304ee4; --paper: #fff; --panel: #f8f7fa; --text: #11142d; --soft: #666a80; --line: #e2e3ec; --bad: #c5283d; --good: #15803d }
@media (prefers-color-scheme: dark) { :root { --main: #6f86ff; --paper: #0b1023; --panel: #020617; --text: #f4f5fb; --soft: #a2a8c3; --line: #272e4c; --bad: #ff8593; --good: #5fd38a } }
* { box-sizing: border-box }
body { margin: 0; min-height: 100dvh; background: var(--panel); color: var(--text); font: 16px/1.45 Inter, system-ui, -apple-system, "Segoe UI", Roboto, sans-serif; -webkit-font-smoothing: antialiased }
main { max-width: 960px; margin: 0 auto; padding: 24px 20px 40px }
h1 { font-size: 28px; line-height: 1.15; letter-spacing: -.02em; margin: 0 0 8px }
h2 { font-size: 18px; margin: 32px 0 12px }
p { margin: 0 0 16px }
a { color: var(--main); font-weight: 600; text-decoration: none }
a:hover { text-decoration: underline }
:focus-visible { outline: 3px solid color-mix(in srgb, var(--main) 45%, transparent); outline-offset: 2px }
.soft { color: var(--soft) }
.small { font-size: 14px }
.brand { display: flex; align-items: center; gap: 10px; font-weight: 700; font-size: 18px; letter-spacing: -.01em; margin: 0 0 28px }
.brand svg { width: 32px }
.bad { color: var(--bad); font-weight: 600 }
.picture { background: center / cover; height: 30dvh; min-height: 150px }
label { display: block; font-weight: 600; font-size: 14px; margin: 0 0 16px }
input, select, textarea { display: block; width: 100%; height: 48px; margin-top: 6px; padding: 0 14px; font: inherit; font-size: 16px; font-weight: 400; color: inherit; background: var(--paper); border: 1px solid var(--line); border-radius: 12px }
textarea { height: 96px; padding: 12px 14px; resize: vertical }
input:focus, select:focus, textarea:focus { border-color: var(--main); outline: 3px solid color-mix(in srgb, var(--main) 25%, transparent); outline-offset: 0 }
label.check { display: flex; gap: 12px; align-items: flex-start; font-weight: 400 }
label.check input { width: 20px; height: 20px; margin: 1px 0 0; flex: none; accent-color: var(--main) }
button, .button { display: inline-flex; align-items: center; justify-content: center; min-height: 48px; padding: 0 24px; border: 0; border-radius: 24px; background: #304ee4; color: #fff; font: inherit; font-weight: 600; cursor: pointer }
button:hover, .button:hover { background: #2740c8; text-decoration: none }
form > button { width: 100%; margin: 4px 0 20px }
button.plain { background: none; color: var(--main); padding: 0 12px }
.pair { display: grid; grid-template-columns: 1fr 1fr; gap: 0 12px }
.list { list-style: none; margin: 0; padding: 0; background: var(--paper); border: 1px solid var(--line); border-radius: 16px; overflow: hidden }
.list li + li { border-top: 1px solid var(--line) }
.list button { width: 100%; min-height: 64px; padding: 10px 14px; gap: 12px; justify-content: flex-start; text-align: left; background: none; color: inherit; border-radius: 0; font-weight: 400 }
.list button:hover { background: color-mix(in srgb, var(--main) 8%, transparent) }
.list strong, .list small { display: block }
.list small { color: var(--soft); font-size: 13px; line-height: 1.35 }
.avatar { width: 40px; height: 40px; border-radius: 50%; flex: none; object-fit: cover; background: var(--line) }
@media (min-width: 800px) {
  body.form { display: grid; grid-template-columns: 1fr minmax(440px, 46%) }
  body.form .picture { height: 100dvh; position: sticky; top: 0 }
  body.form main { width: 100%; max-width: 480px; padding: 48px 32px }
}
@media (max-width: 799px) { body.form .picture + main { position: relative; margin-top: -24px; border-radius: 24px 24px 0 0; background: var(--panel); max-width: none } }
`
