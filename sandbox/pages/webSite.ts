/*
 * Builds the HTML of three pages: the form that completes a profile, the notice that a sign-in has
 * expired, and the page that sends a visitor on to the app. Each page function picks one
 * language's entry from the shared text table, fills an `html` template with it and returns what
 * `page` makes of that body and its options. The `html` tag escapes the plain strings put into it,
 * so names and addresses are passed in raw, not escaped beforehand. The options of the profile
 * form come from two lists that are matched by position.
 */
import { html } from 'hono/html'

import type { Language } from './language'
import { page } from './layout'
import type { ProfileType } from '../../app/services/api/types'

/**
 * Itself an `html` template, so other `html` templates insert it as markup; a plain string put
 * there would come out escaped, as visible text.
 */
const reported = html`<script src="/report.js"></script>`

/**
 * Looked up by language with no fallback, so a language added to `Language` needs a full entry
 * here. The labels in `jobs` belong by index to the exported list of the same name: index 2 is
 * 'Interior designer' in English, 'Innenarchitektur' in German and `interior_designer` when
 * posted. The type checker sees plain string arrays, so a label moved or dropped in one language
 * shifts its meaning without an error.
 */
const texts = {
  en: {
    complete: 'Complete your profile',
    why: 'One last step, and your home is yours to plan.',
    name: 'Public name',
    job: 'You are',
    unit: 'Lengths in',
    metric: 'Metres',
    imperial: 'Feet and inches',
    consent: 'I accept the terms of use',
    save: 'Save and continue',
    confirm: 'The community opens once your e-mail address is confirmed.',
    mail: 'Read the e-mail',
    home: 'Your home, planned',
    lead: 'Rovelle is an app. Open it to plan and furnish your rooms in 3D.',
    open: 'Open the app',
    expired: 'Your sign-in has expired. Close this page and sign in again.',
    jobs: ['Individual', 'Student', 'Interior designer', 'Architect', 'Estate agent', 'Craftsperson', 'Something else'],
  },
  fr: {
    complete: 'Complétez votre profil',
    why: 'Une dernière étape, et votre intérieur n’attend que vous.',
    name: 'Nom public',
    job: 'Vous êtes',
    unit: 'Longueurs en',
    metric: 'Mètres',
    imperial: 'Pieds et pouces',
    consent: 'J’accepte les conditions d’utilisation',
    save: 'Enregistrer et continuer',
    confirm: 'La communauté s’ouvre une fois votre adresse e-mail confirmée.',
    mail: 'Lire l’e-mail',
    home: 'Votre intérieur, planifié',
    lead: 'Rovelle est une application. Ouvrez-la pour aménager vos pièces en 3D.',
    open: 'Ouvrir l’application',
    expired: 'Votre connexion a expiré. Fermez cette page et reconnectez-vous.',
    jobs: ['Particulier', 'Étudiant', 'Décorateur d’intérieur', 'Architecte', 'Agent immobilier', 'Artisan', 'Autre'],
  },
  es: {
    complete: 'Completa tu perfil',
    why: 'Un último paso y tu casa será tuya para planificar.',
    name: 'Nombre público',
    job: 'Eres',
    unit: 'Longitudes en',
    metric: 'Metros',
    imperial: 'Pies y pulgadas',
    consent: 'Acepto las condiciones de uso',
    save: 'Guardar y continuar',
    confirm: 'La comunidad se abre cuando confirmas tu correo electrónico.',
    mail: 'Leer el correo',
    home: 'Tu casa, planificada',
    lead: 'Rovelle es una aplicación. Ábrela para planificar y amueblar tus habitaciones en 3D.',
    open: 'Abrir la aplicación',
    expired: 'Tu sesión ha caducado. Cierra esta página e inicia sesión de nuevo.',
    jobs: ['Particular', 'Estudiante', 'Interiorista', 'Arquitecto', 'Agente inmobiliario', 'Artesano', 'Otro'],
  },
  de: {
    complete: 'Vervollständige dein Profil',
    why: 'Ein letzter Schritt, dann planst du dein Zuhause.',
    name: 'Öffentlicher Name',
    job: 'Du bist',
    unit: 'Längen in',
    metric: 'Metern',
    imperial: 'Fuß und Zoll',
    consent: 'Ich akzeptiere die Nutzungsbedingungen',
    save: 'Speichern und weiter',
    confirm: 'Die Community öffnet sich, sobald deine E-Mail-Adresse bestätigt ist.',
    mail: 'E-Mail lesen',
    home: 'Dein Zuhause, geplant',
    lead: 'Rovelle ist eine App. Öffne sie, um deine Räume in 3D zu planen und einzurichten.',
    open: 'App öffnen',
    expired: 'Deine Anmeldung ist abgelaufen. Schließe diese Seite und melde dich neu an.',
    jobs: [
      'Privatperson',
      'Studierende',
      'Innenarchitektur',
      'Architektur',
      'Immobilienvermittlung',
      'Handwerk',
      'Etwas anderes',
    ],
  },
  pt: {
    complete: 'Complete seu perfil',
    why: 'Um último passo e sua casa é sua para planejar.',
    name: 'Nome público',
    job: 'Você é',
    unit: 'Comprimentos em',
    metric: 'Metros',
    imperial: 'Pés e polegadas',
    consent: 'Aceito os termos de uso',
    save: 'Salvar e continuar',
    confirm: 'A comunidade se abre quando você confirma seu endereço de e-mail.',
    mail: 'Ler o e-mail',
    home: 'Sua casa, planejada',
    lead: 'O Rovelle é um aplicativo. Abra-o para planejar e mobiliar seus cômodos em 3D.',
    open: 'Abrir o aplicativo',
    expired: 'Sua sessão expirou. Feche esta página e entre novamente.',
    jobs: ['Particular', 'Estudante', 'Designer de interiores', 'Arquiteto', 'Corretor de imóveis', 'Artesão', 'Outro'],
  },
}

/**
 * The values posted as `profileType`. Their order is tied to the seven labels of each language
 * above: reorder or extend both together, since a value without a label gives an option without
 * text.
 */
export const jobs: ProfileType[] = [
  'individual',
  'student',
  'interior_designer',
  'architect',
  'agent',
  'craftsman',
  'other',
]

/**
 * What the form needs to be filled and sent: `address` is where it posts to, `name` is only the
 * first content of a field the user can change, and `accessToken` travels in a hidden field and so
 * comes back with the answers.
 */
interface Completion {
  accessToken: string
  name: string
  address: string
  picture: string
  /** The address of the e-mail that confirms the user's address; absent once it is confirmed. */
  mails?: string
}

/**
 * No option is marked as selected, so browsers start with the first of each list: a user who
 * changes nothing sends `individual` and `m`. The job values are language-independent; only their
 * labels are translated. The link to the e-mail opens in a new tab, which keeps what is already
 * typed into the form. Without `mails` the last expression is an empty string, because the
 * paragraph would otherwise link nowhere.
 */
export const completionPage = (language: Language, { accessToken, name, address, picture, mails }: Completion) => {
  const t = texts[language]
  return page(
    { title: `${t.complete} – Rovelle`, language, form: true, picture, head: reported },
    html`
<h1>${t.complete}</h1>
<p class="soft">${t.why}</p>
<form method="post" action="${address}">
  <input type="hidden" name="accessToken" value="${accessToken}">
  <label>${t.name}<input name="displayName" required maxlength="60" value="${name}"></label>
  <label>${t.job}<select name="profileType">${jobs.map((job, i) => html`<option value="${job}">${t.jobs[i]}</option>`)}</select></label>
  <label>${t.unit}<select name="measureUnit"><option value="m">${t.metric}</option><option value="ft">${t.imperial}</option></select></label>
  <label class="check"><input type="checkbox" name="terms" required>${t.consent}</label>
  <button>${t.save}</button>
</form>
${mails ? html`<p class="soft small">${t.confirm} <a href="${mails}" target="_blank">${t.mail}</a></p>` : ''}`,
  )
}

/**
 * Reuses the heading of the profile form, so that the user recognises which step was interrupted.
 * It offers no link or button: the text asks to close the page and start over. `form` is set
 * although this body holds no form element.
 */
export const expiredPage = (language: Language) =>
  page(
    { title: 'Rovelle', language, form: true, head: reported },
    html`<h1>${texts[language].complete}</h1><p>${texts[language].expired}</p>`,
  )

/** The page of the site for everything that only the app shows. */
export const sitePage = (language: Language, { picture, link }: { picture: string; link: string }) =>
  page(
    { title: `${texts[language].home} – Rovelle`, language, form: true, picture, head: reported },
    html`
<h1>${texts[language].home}</h1>
<p>${texts[language].lead}</p>
<p><a class="button" href="${link}">${texts[language].open}</a></p>`,
  )
