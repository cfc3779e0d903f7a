/*
 * Turns an access token into a cookie session, prepares users on their first visit, and sends
 * pictures and media to the community. `authKeyfold` comes first: the other calls rely on the
 * cookies that it brings, which `request` includes each time. Most addresses are wrapped by
 * `loginAddress`, so that they pass through the identity service. Writes to the community fetch a
 * token with `getCsrfToken` just before they are sent. Failures of the identity service arrive as
 * web pages, which is why answers go through `handleKeyfoldError` before their JSON is read.
 */
import { ask } from '@/platform/patience'
import { NETWORK_REQUEST_FAILED, type Progress } from '@/platform/xhr'
import type { FileOperationsService } from '@/services/FileOperationsService'
import type { KeyValueStorageService } from '@/services/KeyValueStorageService'
import { Logger } from '@/services/Logger'

import type { CookieManagerService } from './CookieManagerService'
import { OpenIdConfig } from './OpenIdConfig'

export type KeyfoldConfig = {
  /** Address of the identity service. */
  keyfoldURL: string
  /** Address of the community. */
  tavioURL: string
  /** Address of the application management, which invites users and stores their legal acceptance. */
  myAppsURL: string
  /**
   * Receives uploads that have no direct message id, and the posts of `createPostBody`.
   */
  communityURI: string
  /**
   * Part of the activation forms and of the URIs of direct messages.
   */
  tenant: string
}
type PickedMedia = { subject_uri: string; url: string | null }

/** Storage key of the user names that were activated on this device. */
const ACTIVATED_KEY = '@USER_ACTIVATION_DICO_KEY'
/**
 * Sent where the answer depends on who is signed in: a cached one could name the previous user.
 */
const NO_CACHE = { 'cache-control': 'no-cache, no-store, must-revalidate', pragma: 'no-cache', expires: '0' }
/**
 * Has no leading `?` or `&`, so whoever appends it adds the separator.
 */
const PAGE_PARAMETERS = 'feature-manager=rovelle&page-manager=rovelle&topbar.show_go_back_to_root=true'

/**
 * Client of the identity service and of the community. The session consists of the cookies that the app's requests and
 * web pages share.
 */
export class KeyfoldService {
  constructor(
    private readonly cookieManager: CookieManagerService,
    private readonly fileOps: FileOperationsService,
    private readonly storage: KeyValueStorageService,
    private readonly config: KeyfoldConfig,
  ) {}

  /** Opens the session, and answers with the user's name there. */
  async authKeyfold(accessToken: string): Promise<string> {
    // Without this address the one below would start at `/cas` and name no host.
    if (!this.config.keyfoldURL) throw new Error('MISSING_CONFIG_KEYFOLD')
    const answer = await request(
      `${this.config.keyfoldURL}/cas/authenticate/oauth2/${new URL(OpenIdConfig.issuer).hostname}`,
      {
        headers: { ...NO_CACHE, Authorization: `Bearer ${accessToken}`, 'User-Agent': 'ZentorNativeApp/' },
      },
    )
    // The status isn't looked at here: a refusal is recognised by the message in its page.
    await this.handleKeyfoldError(answer, 'AuthKeyfoldOpenId')
    // The name takes a second request, which works only with the session that the first one
    // opened.
    const userName = await this.getUsername()
    // A failed activation rejects the sign-in too. As the name is stored only at the end, the next
    // sign-in tries again.
    if (userName) await this.activateUserIfNeeded(userName)
    return userName
  }

  async getUsername(): Promise<string> {
    // The target must end in a separator, because `loginAddress` appends `xrequestedwith=…`
    // directly to it.
    const answer = await request(this.loginAddress(`${this.config.keyfoldURL}/api/authenticated/user/me?`), {
      headers: NO_CACHE,
    })
    // A body can be read only once. The check reads it just for HTML, so a JSON answer is still
    // unread for the next line.
    await this.handleKeyfoldError(answer, 'GetUsername')
    return (await json<{ fields: { username: string } }>(answer)).fields.username
  }

  /**
   * Ends the session at the service only. The cookies on the device stay until `cleanAllCookies`,
   * and the list of activated users is kept.
   */
  keyfoldLogout = async (): Promise<boolean> => (await request(`${this.config.keyfoldURL}/cas/logout`)).ok

  /**
   * The result of `clearAll` decides only about the log line; the other two steps run in any case.
   * `flush` comes last so that it covers both removals.
   */
  async cleanAllCookies(): Promise<void> {
    if (await this.cookieManager.clearAll(true)) Logger.devLog('[Cookies] Cleared')
    await this.cookieManager.removeSessionCookies()
    await this.cookieManager.flush()
  }

  // ---- First visit of a user: invitation, legal acceptance, legal cookie ----

  async activateUserIfNeeded(userName: string): Promise<void> {
    // One record serves all users of the device: after a and b it holds `{"a":true,"b":true}`.
    // Nothing stored yet counts as an empty record.
    const activated = JSON.parse((await this.storage.loadString(ACTIVATED_KEY)) || '{}') as Record<string, boolean>
    if (activated[userName]) return Logger.devLog('[UserActivation] Already activated')
    await this.inviteUser(userName)
    await this.setUserLegal()
    await this.setLegalCookie()
    // Saved only after all three steps. If the second one fails, the next sign-in starts again
    // with the invitation.
    await this.storage.saveString(ACTIVATED_KEY, JSON.stringify({ ...activated, [userName]: true }))
    Logger.devLog('[UserActivation] Success')
  }

  /**
   * The only step that names the user and adds to the redirect address. The suffix starts with
   * `&`, so that address is expected to have a query already.
   */
  inviteUser = (userName: string): Promise<void> =>
    this.activate(
      'UserInvitation',
      'public',
      { platform: this.config.tenant, user: userName, roles: 'UAU' },
      `&tenant=${this.config.tenant}`,
    )
  /**
   * This step and the next send only the tenant, so whom they concern can follow only from the
   * session.
   */
  setUserLegal = (): Promise<void> => this.activate('UserLegal', 'setlegal', { envids: this.config.tenant })
  setLegalCookie = (): Promise<void> => this.activate('SetCookie', 'setlegal/cookie', { envids: this.config.tenant })

  /**
   * Each activation step takes two requests: the first one answers with the address for the form,
   * the second posts the form there. The step succeeded if the posted form's answer has code 0.
   */
  private async activate(
    context: string,
    step: string,
    form: Record<string, string>,
    redirectSuffix = '',
  ): Promise<void> {
    // After `&`, the parameter that `loginAddress` appends belongs to the login address itself;
    // after the `?` in `getUsername` it belongs to the target.
    const asked = await request(this.loginAddress(`${this.config.myAppsURL}/velora/resources/AppsMngt/user/${step}&`), {
      headers: NO_CACHE,
    })
    const { xzentor_service_redirect_url: redirect } = await json<{ xzentor_service_redirect_url?: string }>(asked)
    // No redirect address means that there is nothing to post. The step then counts as done, and
    // the activation goes on.
    if (!redirect) return
    const answer = await request(redirect + redirectSuffix, {
      method: 'POST',
      headers: { ...NO_CACHE, Accept: '*/*', 'Content-Type': 'application/x-www-form-urlencoded' },
      body: new URLSearchParams(form).toString(),
    })
    await this.handleKeyfoldError(answer, context)
    const { code, message } = await json<{ code: number; message: string }>(answer)
    Logger.devLog(`[${context}] code [${code}] ${message}`)
    // The message is part of the error except for the cookie step: `UserLegal` with the message
    // "refused" gives "UserLegal error: refused".
    if (code !== 0) throw new Error(context === 'SetCookie' ? 'SetCookie error' : `${context} error: ${message}`)
  }

  /** The identity service describes a failure in a web page. */
  async handleKeyfoldError(answer: Response, context: string): Promise<void> {
    // `text/html;charset=UTF-8` goes on to the search; JSON or a missing content type returns here
    // with the body unread.
    if (!answer.headers.get('Content-Type')?.includes('html')) return
    // Takes the text after `"_exm":"` up to the next quote. A page without that marker is no
    // failure, whereas an empty message still is one, hence the comparison with `undefined`.
    const message = /"_exm":"([^"]*)/.exec(await answer.text())?.[1]
    if (message === undefined) return
    // The unconfirmed address gets a fixed text without the context, so that callers can compare
    // the whole message. Others keep it, as in `GetUsername::Please log in`.
    throw new Error(message.includes('email is not verified') ? 'EMAIL_NOT_VERIF_ERROR' : `${context}::${message}`)
  }

  /** The service expects the target address without encoding. */
  private loginAddress = (target: string) =>
    `${this.config.keyfoldURL}/cas/login?service=${target}xrequestedwith=xmlhttprequest`

  // ---- Community ----

  async getCsrfToken(): Promise<string> {
    // Kept in a variable because the second attempt repeats it with a ticket.
    const address = this.loginAddress(`${this.config.tavioURL}/api/index/tk?`)
    const answer = await request(address, { headers: NO_CACHE })
    await this.handleKeyfoldError(answer, 'GetCsrfToken')
    if (answer.ok) return serverToken(answer)
    // A refusal can name an address that hands out a ticket. The ticket is fetched there and added
    // to the first address, which then gives the token. Without an address or a ticket the error
    // carries the first status, such as `GetCsrfToken::401`.
    const { xzentor_auth_url: authorization } = await json<{ xzentor_auth_url?: string }>(answer)
    const ticket = authorization
      ? (
          await json<{ access_token?: string }>(
            await request(authorization, { headers: { 'x-requested-with': 'XMLHttpRequest' } }),
          )
        ).access_token
      : undefined
    if (!ticket) throw new Error(`GetCsrfToken::${answer.status}`)
    return serverToken(await request(`${address}&ticket=${ticket}`))
  }

  /** Copies the user's picture to the community. */
  async updateTavioAvatar(avatarURL: string | null): Promise<void> {
    if (!avatarURL) return
    // Everything that fails in here is reported and not passed on, so a caller can't tell from the
    // promise whether the picture was replaced.
    try {
      const picture = await dataAddress(avatarURL)
      // The first post uploads the picture's content and gets a file key; the second refers to the
      // picture by that key alone. They can't be swapped or sent together.
      const first = await this.postPicture('uploadpreviewpicture', { base64_encoded: true, file_content: picture })
      if (!first.ok) return
      const { result: filekey } = await json<{ result?: string }>(first)
      if (!filekey) return void Logger.captureException('KeyfoldService.updateTavioAvatar step 1: no filekey')
      const second = await this.postPicture('uploadpicture', { filekey, filename: 'RVL_avatar.png' })
      if (second.ok) Logger.devLog('[Tavio::Avatar] User avatar has been updated on Tavio')
      else Logger.captureException(`KeyfoldService.updateTavioAvatar step 2: ${second.status}`)
    } catch (error) {
      Logger.captureException('KeyfoldService.updateTavioAvatar', error)
    }
  }

  /**
   * Fetches a new token for each post, so one avatar update asks for two.
   */
  private async postPicture(operation: string, params: object): Promise<Response> {
    return request(`${this.config.tavioURL}/api/user/${operation}/`, {
      method: 'POST',
      headers: {
        accept: 'application/json,text/javascript,*/*',
        'accept-language': 'fr-FR,fr;q=0.9,en-US;q=0.8,en;q=0.7',
        'content-type': 'application/json;charset=UTF-8',
        'sec-fetch-mode': 'cors',
        'sec-fetch-site': 'same-origin',
        'X-Zt-Tavio-Csrftoken': (await this.getCsrfToken()) || '',
        'X-Requested-With': 'XMLHttpRequest',
      },
      body: JSON.stringify({ params }),
      mode: 'cors',
      referrer: this.config.tavioURL,
      referrerPolicy: 'strict-origin-when-cross-origin',
    })
  }

  /** Packs a picture and its link for a post in the community. Answers with the archive's path. */
  async build3drvlprj(
    name: string,
    type: 'project' | 'media',
    thumbnail: string | null | undefined,
    url: string,
    tempFolder: string,
    placeholder: number | string,
    progress?: Progress,
  ): Promise<string> {
    // Emptied for each package, so that nothing of the last one remains. The previous archive in
    // the same `tempFolder` goes with it: upload it before building again, don't run two builds
    // there at once, and keep the thumbnail's source outside this folder.
    const folder = `${tempFolder}/3drvlprj`
    await this.fileOps.unlinkItem(folder)
    await this.fileOps.createDirectory(folder)

    // Uses the JPEG that lies beside a WebP picture: `temporary/picture.webp` becomes
    // `temporary/picture.jpg`, which has to exist.
    const source = thumbnail?.replace('webp', 'jpg')
    const picture = `${folder}/thumbnail.${source ? extensionOf(source) : 'png'}`
    // A missing thumbnail takes the packaged placeholder, saved as `png`; a web address is
    // downloaded, and any other value is copied as a local path.
    if (!source) await this.fileOps.copyPackagedFile(placeholder, picture)
    else if (source.startsWith('http')) await this.fileOps.downloadFile(source, picture, progress)
    else await this.fileOps.copyFile(source, picture)

    const data = `${folder}/data.json`
    await this.fileOps.writeFile(data, JSON.stringify({ url, type }))
    // The name is a title that a user wrote, so characters that file names can't have are replaced.
    return this.fileOps.zipFiles([data, picture], `${folder}/${name.replace(/[/\\:*?"<>|]|^\.+/g, '_')}.3drvlprj`)
  }

  /** Uploads a package for a post or, with an id, for a direct message. Answers with the new media's URI. */
  async uploadMedia(
    fileName: string,
    archivePath: string,
    title: string,
    directMessageId?: string | null,
    progress?: Progress,
    signal?: AbortSignal,
  ): Promise<string> {
    // The direct message id decides three fields together: with one, the media goes to that
    // conversation as published and not as an illustration; without one, to the community with
    // both flags the other way round.
    const { status, json: body } = await this.fileOps.uploadFile(
      `${this.config.tavioURL}/api/media/add`,
      { 'X-ZT-TAVIO-CSRFTOKEN': (await this.getCsrfToken()) || '' },
      [
        { name: 'community_id', data: directMessageId ? this.getDMUri(directMessageId) : this.config.communityURI },
        { name: 'published', data: directMessageId ? '1' : '0' },
        { name: 'is_illustration', data: directMessageId ? '0' : '1' },
        { name: 'download_original_file', data: '1' },
        { name: 'title', data: title },
        { name: 'userFile', filename: fileName, type: 'application/zip', data: archivePath },
      ],
      { progress, signal },
    )
    // A missing body becomes an empty object, so the failure ends in the error with the status
    // instead of a type error.
    const { result, errorcode } = (body ?? {}) as { result?: { subject6wuri: string }; errorcode?: string }
    // Needs both the status and a result: a 200 that carries only an `errorcode` is still a
    // failure.
    if (status === 200 && result) return result.subject6wuri
    throw new Error(
      errorcode === 'ContainerNotFoundException'
        ? "You don't have access to the community"
        : `Upload media issue code: ${status}`,
    )
  }

  // ---- Messages that the app posts into the community's pages ----

  createPostBody(
    title: string,
    description: string,
    subjectUris: string[],
    /** In the order of the medias; null for a project without a cover. */
    previewUrls: (string | null)[],
    mediaInsertion = 'before',
  ): string {
    // Pairs the lists by position. A cover that is null or missing turns into `undefined`, which
    // `JSON.stringify` leaves out: the URIs a and b with the previews p and null give b no
    // `preview_url`.
    const media = subjectUris.map((subject_uri, i) => ({ subject_uri, preview_url: previewUrls[i] ?? undefined }))
    return JSON.stringify({
      event: 'publish-to-tavio',
      payload: { community_uri: this.config.communityURI, title, description, media_insertion: mediaInsertion, media },
    })
  }
  /**
   * An empty list is the message for a cancelled choice.
   */
  createPickedMediaBody = (payload: PickedMedia[]): string => JSON.stringify({ event: 'add-external-media', payload })
  cancelPickedMediaBody = (): string => this.createPickedMediaBody([])

  // ---- Addresses ----

  getKeyfoldURL = () => this.config.keyfoldURL
  getTavioURL = () => this.config.tavioURL
  getMyAppsURL = () => this.config.myAppsURL
  getCommunityURI = () => this.config.communityURI
  getTavioNimoParams = () => PAGE_PARAMETERS
  getRVLTavioCommunityURL = () => `${this.config.tavioURL}/community/${this.config.communityURI}`
  getTavioAddinURL = () => `${this.config.tavioURL}/addin?${PAGE_PARAMETERS}&content.features.exit_after_publish=true`
  /**
   * For the tenant T and the id 12 this is `tavio:prd:T:community:rt:12`. `uploadMedia` sends it
   * in place of the community's URI.
   */
  getDMUri = (id: string) => `tavio:prd:${this.config.tenant}:community:rt:${id}`
  getDMTavioUri = (id: string) => `${this.config.tavioURL}/dm/${this.getDMUri(id)}?${PAGE_PARAMETERS}`
  /**
   * Hands out the shared object itself, so a caller that changed it would change the headers of
   * later requests here.
   */
  getNoCacheHeaders = () => NO_CACHE
}

/**
 * Sends a request with the session's cookies, which belong to other origins than the app's page. A lost connection gets
 * one error, as each browser has its own.
 */
const request = (address: string, options?: RequestInit): Promise<Response> =>
  ask(address, { credentials: 'include', ...options }).catch(error => {
    // Only a request without an answer ends here; a status such as 500 is still an answer. The
    // browser's own error stays available as `cause`.
    throw new Error(NETWORK_REQUEST_FAILED, { cause: error })
  })
/**
 * The type is only asserted: nothing compares the body with it at run time.
 */
const json = async <Body>(answer: Response) => (await answer.json()) as Body
const serverToken = async (answer: Response) =>
  (await json<{ result: { ServerToken: string } }>(answer)).result.ServerToken
/**
 * Query and fragment are cut off first: `photo.png?w=200` gives `png`, and `photo` without a dot
 * gives `jpg`.
 */
const extensionOf = (address: string) => (/\.([^./]*)$/.exec(address.replace(/[?#].*$/, '')) ?? [])[1] ?? 'jpg'

/** The picture at an address as a data URL. */
async function dataAddress(address: string): Promise<string> {
  // Goes through `ask` directly, without the `credentials` option that `request` adds.
  const answer = await ask(address)
  if (!answer.ok) throw new Error(`Download failed (${answer.status})`)
  const picture = await answer.blob()
  // `FileReader` reports through events, which the promise turns into a result or a rejection that
  // `updateTavioAvatar` catches.
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result))
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(picture)
  })
}
