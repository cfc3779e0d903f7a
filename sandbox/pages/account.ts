/*
 * Builds the HTML of the account pages: sign-in, registration, the local mailbox and short
 * messages. Each function picks its texts by language and hands a title and an html template to
 * page, which makes the whole document. The html tag escapes the strings put into it, while nested
 * html parts go in as markup. Both forms can be built again with a problem and the values typed
 * before, except for the password.
 */
import { html } from 'hono/html'

import { accountTexts, type Message, type Note, type Problem } from './accountTexts'
import type { Language } from './language'
import { page } from './layout'

export interface Guest {
  email: string
  password: string
  name: string
  /**
   * Null gives an empty span of the same class in place of the picture.
   */
  avatar: string | null
  note?: Note
}

interface Form {
  /** The address to which the forms are sent. */
  address: string
  picture: string
  email?: string
  /**
   * A key into the problems of accountTexts, shown as an alert above the fields.
   */
  problem?: Problem
}

/**
 * The guests' buttons stand outside the form but belong to it by its id. A click first runs the
 * script's listener, which fills in e-mail and password, and only then submits, so the form goes
 * out with that guest's values. The id and the data attributes must match the script. Without
 * guests, list and script are left out.
 */
export const signInPage = (
  language: Language,
  { address, picture, email = '', problem, guests }: Form & { guests: Guest[] },
) => {
  const t = accountTexts[language]
  return page(
    { title: `${t.signIn} – Rovelle`, language, form: true, picture },
    html`
<h1>${t.welcome}</h1>
<p class="soft">${t.welcomeLead}</p>
<form method="post" action="${address}/sign-in" id="sign-in">
  ${problem ? html`<p class="bad" role="alert">${t.problems[problem]}</p>` : ''}
  <label>${t.email}<input name="email" type="email" autocomplete="username" required value="${email}"></label>
  <label>${t.password}<input name="password" type="password" autocomplete="current-password" required></label>
  <button>${t.signIn}</button>
</form>
<p>${t.isNew} <a href="${address}?screen=register">${t.register}</a></p>
${
  guests.length
    ? html`
<h2>${t.people}</h2>
<p class="soft small">${t.tap}</p>
<ul class="list">${guests.map(
        ({ email, password, name, avatar, note }) => html`
  <li><button form="sign-in" formnovalidate data-email="${email}" data-password="${password}">
    ${avatar ? html`<img class="avatar" src="${avatar}" alt="">` : html`<span class="avatar"></span>`}
    <span><strong>${name}</strong><small>${note ? t.notes[note] : ''}</small><small>${email} · <span class="whole">${t.passwordIs} ${password}</span></small></span>
  </button></li>`,
      )}
</ul>
<script>
document.querySelectorAll('[data-email]').forEach(button => button.addEventListener('click', () => {
  const { email, password } = document.getElementById('sign-in').elements
  email.value = button.dataset.email
  password.value = button.dataset.password
}))
</script>`
    : ''
}`,
  )
}

export const registerPage = (
  language: Language,
  {
    address,
    picture,
    email = '',
    problem,
    firstName = '',
    lastName = '',
    country = '',
  }: Form & { firstName?: string; lastName?: string; country?: string },
) => {
  const t = accountTexts[language]
  const names = new Intl.DisplayNames(language, { type: 'region' })
  const nameOf = (code: string) => names.of(code) ?? code
  // toSorted makes a copy, as the list is shared by all calls. The order follows the page's
  // language: AT stands under A in English (Austria), but under O in German (Österreich). If no
  // country is given, none is marked and the browser shows the first, GB.
  const countries = [
    ...usualCountries,
    ...otherCountries.toSorted((a, b) => nameOf(a).localeCompare(nameOf(b), language)),
  ]
  return page(
    { title: `${t.register} – Rovelle`, language, form: true, picture },
    html`
<h1>${t.registerTitle}</h1>
<p class="soft">${t.registerLead}</p>
<form method="post" action="${address}/register">
  ${problem ? html`<p class="bad" role="alert">${t.problems[problem]}</p>` : ''}
  <div class="pair">
    <label>${t.firstName}<input name="firstName" autocomplete="given-name" required value="${firstName}"></label>
    <label>${t.lastName}<input name="lastName" autocomplete="family-name" required value="${lastName}"></label>
  </div>
  <label>${t.email}<input name="email" type="email" autocomplete="username" required value="${email}"></label>
  <label>${t.password}<input name="password" type="password" autocomplete="new-password" minlength="8" required placeholder="${t.passwordHint}"></label>
  <label>${t.country}<select name="country" autocomplete="country">${countries.map(code => html`<option value="${code}" ${code === country ? 'selected' : ''}>${nameOf(code)}</option>`)}</select></label>
  <button>${t.create}</button>
</form>
<p>${t.isKnown} <a href="${address}?screen=login">${t.signIn}</a></p>`,
  )
}

/** E-mails don't leave this machine: they are read here. */
export const mailPage = (language: Language, mails: { to: string; subject: string; link: string; date: string }[]) => {
  const { mail } = accountTexts[language]
  // Dates are written in the page's language, but in the time zone of the server.
  return page(
    { title: `${mail.title} – Rovelle`, language },
    html`
<h1>${mail.title}</h1>
<p class="soft">${mail.lead}</p>
${
  mails.length
    ? html`<ul class="list">${mails.map(
        ({ to, subject, link, date }) => html`
  <li style="padding: 14px"><strong>${subject}</strong><small>${mail.to} ${to}, ${new Date(date).toLocaleString(language)}</small><a href="${link}">${mail.open}</a></li>`,
      )}</ul>`
    : html`<p>${mail.none}</p>`
}`,
  )
}

export const messagePage = (language: Language, message: Message, detail?: string) => {
  // Each message is a pair: a title, used for the document and the heading, and a text.
  const [title, text] = accountTexts[language].messages[message]
  return page(
    { title: `${title} – Rovelle`, language, form: true },
    html`<h1>${title}</h1><p>${text}</p>${detail ? html`<p class="soft small">${detail}</p>` : ''}`,
  )
}

/** Those of most users come first, all others by their names. */
const usualCountries = ['GB', 'US', 'FR', 'DE', 'ES', 'PT', 'IT', 'BE', 'CH', 'CA', 'BR', 'JP']
/**
 * Trimmed before it is split, since the line break at its start would give an empty code, for
 * which Intl.DisplayNames throws. For the same reason codes are exactly one blank or line break
 * apart. A code may stand in only one of the two lists, or the select offers it twice.
 */
const otherCountries = `
AD AE AF AG AI AL AM AO AQ AR AS AT AU AW AX AZ BA BB BD BF BG BH BI BJ BL BM BN BO BQ BS BT BV BW BY BZ CC CD
CF CG CI CK CL CM CN CO CR CU CV CW CX CY CZ DJ DK DM DO DZ EC EE EG EH ER ET FI FJ FK FM FO GA GD GE GF GG GH
GI GL GM GN GP GQ GR GS GT GU GW GY HK HM HN HR HT HU ID IE IL IM IN IO IQ IR IS JE JM JO KE KG KH KI KM KN KP
KR KW KY KZ LA LB LC LI LK LR LS LT LU LV LY MA MC MD ME MF MG MH MK ML MM MN MO MP MQ MR MS MT MU MV MW MX MY
MZ NA NC NE NF NG NI NL NO NP NR NU NZ OM PA PE PF PG PH PK PL PM PN PR PS PW PY QA RE RO RS RU RW SA SB SC SD
SE SG SH SI SJ SK SL SM SN SO SR SS ST SV SX SY SZ TC TD TF TG TH TJ TK TL TM TN TO TR TT TV TW TZ UA UG UM UY
UZ VA VC VE VG VI VN VU WF WS YE YT ZA ZM ZW`
  .trim()
  .split(/\s/)
