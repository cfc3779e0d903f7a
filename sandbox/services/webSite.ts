/*
 * Answers browsers with pages made from the world's records. Hono tries the routes in the order
 * written, so the catch-all at the end gets what no earlier route answered. Completing a
 * registration takes two steps: the GET page receives the access token, and the POST reads it from
 * the form, looks the account up again and lets complete write the user.
 */
import type { Context } from 'hono'
import type { Provider } from 'oidc-provider'

import type { World } from './World'
import { accountOf } from './accounts/accountServer'
import { catalogOf, picturesOf } from './catalog/catalogRecords'
import { pageFiles } from './pageFiles'
import { mediaRecord, published } from './projects/mediaRecords'
import type { Account, User } from './records'
import { createService } from './service'
import { uuidOf } from '../data/ids'
import { asLanguage, preferredLanguage } from '../pages/language'
import { placePage, shopPage } from '../pages/places'
import { reportScript } from '../pages/report'
import { completionPage, expiredPage, jobs, sitePage } from '../pages/webSite'

/**
 * The public web site: the page where new users complete their profile, and the pages to which links outside the app
 * lead.
 */
export const webSite = (world: World, provider: Provider) =>
  createService('webSite', world)
    .route('/', pageFiles)
    .get('/report.js', c => c.body(reportScript(world.origins.app), 200, { 'content-type': 'text/javascript' }))
    .get('/:language{[a-z]{2}}/openid/complete-registration', async c => {
      const { accessToken = '' } = c.req.query()
      const account = await accountOf(world, provider, accessToken)
      const language = asLanguage(c.req.param('language'))
      if (!account) return c.html(expiredPage(language), 401)
      return c.html(
        completionPage(language, {
          accessToken,
          name: `${account.firstName} ${account.lastName}`,
          address: c.req.path,
          picture: welcomePicture(world),
          mails: account.emailVerified ? undefined : `${world.origins.accountServer}/mail`,
        }),
      )
    })
    .post('/:language{[a-z]{2}}/openid/complete-registration', async c => {
      const form = await c.req.parseBody()
      // A missing field or an uploaded file becomes empty text, so the fallbacks below apply to
      // both.
      const text = (name: string) => (typeof form[name] === 'string' ? form[name].trim() : '')
      const account = await accountOf(world, provider, text('accessToken'))
      if (!account) return c.html(expiredPage(asLanguage(c.req.param('language'))), 401)
      complete(world, account, {
        displayName: text('displayName').replace(/\s+/g, ' ').slice(0, 200) || account.firstName,
        profileType: jobs.find(job => job === text('profileType')) ?? null,
        measureUnit: text('measureUnit') === 'ft' ? 'ft' : 'm',
      })
      // With 303 the browser fetches the next page by GET, so reloading that page doesn't send the
      // form again.
      return c.redirect(`/${c.req.param('language')}`, 303)
    })
    .get('/:language{[a-z]{2}}/shop/:brand/:id', (c, next) => {
      const product = catalogOf(world).byId.get(c.req.param('id'))
      // An unknown product falls through to the catch-all route, which still shows a page.
      if (!product) return next()
      const language = asLanguage(c.req.param('language'))
      const { translations, brandName: brand = '' } = product.definition
      // Without a translation in the page's language, the first one gives the name.
      const { name } = translations.find(({ languageCode }) => asLanguage(languageCode) === language) ?? translations[0]
      const surroundings = { picture: `${picturesOf(world, product)}/1024.jpg`, app: world.origins.app }
      return c.html(shopPage(language, { name, brand }, surroundings))
    })
    // Serves the preview pictures of the films; the films' pages are like all others.
    .get('/tutorials/:film{[a-z]+[.]jpg}', c => {
      const pictures = published(world)
      // The film's first letter picks the picture, so a film keeps its picture while the list
      // stays the same: "a" is 97, and 291 % 10 takes index 1 of ten.
      const { url } = mediaRecord(world, pictures[(c.req.param('film').charCodeAt(0) * 3) % pictures.length])
      return c.redirect(url.replace('.jpg', '_600.webp'))
    })
    .get('*', c => {
      const language = languageIn(c)
      const { app } = world.origins
      const { path } = c.req
      const picture = path.startsWith('/tutorials/') ? `${path}.jpg` : welcomePicture(world)
      // Paths that placePage doesn't know get the general page, whose link leads to the same path
      // in the app.
      return c.html(
        placePage(language, path, { picture, app }) ??
          sitePage(language, { picture, link: `${app}${path === '/' ? '' : path}` }),
      )
    })

const welcomePicture = (world: World) => `${world.origins.storage}/data/pages/welcome_1920.jpg`
/** The language of a page: from its path, from the host of the help centre, or else from the browser. */
function languageIn(c: Context) {
  // Two letters count only as a whole path segment: /fr and /fr/shop name French, /free doesn't.
  // The path goes before the host.
  const named = /^\/([a-z]{2})(?:\/|$)/.exec(c.req.path) ?? /^rovelle-([a-z]{2})\./.exec(c.req.header('host') ?? '')
  return named ? asLanguage(named[1]) : preferredLanguage(c.req.header('accept-language'))
}

function complete(
  world: World,
  { subjectId }: Account,
  fields: Pick<User, 'displayName' | 'profileType' | 'measureUnit'>,
) {
  // One user for each subjectId: sending the form again changes the existing user in place and
  // keeps its id, username and slug.
  const known = world.data.users.find(user => user.subjectId === subjectId)
  if (known) {
    Object.assign(known, fields, { cgs: true, lookup: 200 })
    return
  }
  const id = world.nextId()
  // NFD splits accents from their letters, and each run of other characters becomes one dot: "Zoé
  // Martin" with id 12345 gives zoe.martin345.
  const username = `${fields.displayName
    .normalize('NFD')
    .replace(/[^a-z]+/gi, '.')
    .toLowerCase()}${id % 1000}`
  world.data.users.push({
    ...fields,
    id,
    subjectId,
    username,
    slug: uuidOf(subjectId).replace(/-/g, '').slice(0, 12),
    avatar: null,
    createdAt: new Date().toISOString(),
    cgs: true,
    lookup: 200,
    subscription: 'free',
    keyfoldLogin: null,
    sponsorCode: null,
  })
}
