import type { BrowserContext, CDPSession, Page } from '@playwright/test'

import type { Cookies } from './network'
import { olderBrowser } from './olderBrowser'

/** What the app says about a page that it hosts. */
type Source = {
  address: string
  /** The page itself, when the app has written it. */
  content?: string
  /** The script to run before the page's own. */
  before?: string
  /** Whether the page shares the session of the app's own requests. */
  sharesCookies: boolean
}
/** The phone's side of a page: the events that its web view library sends, by their names and details. */
export type Listener = {
  tell: (event: string, details: object) => void
  /** Whether the page may go there. */
  ask: (details: object) => Promise<boolean>
}
export type Surroundings = { context: BrowserContext; cookies: Cookies; isAndroid: boolean }

/** The pages that the app hosts, in a real browser: they load, ask the services, and are kept from going elsewhere. */
export class HostedPages {
  private readonly pages = new Map<number, HostedPage>()
  /** What the app has told its pages, as scripts. */
  readonly told: string[] = []
  constructor(private readonly surroundings: Surroundings) {}

  open(tag: number, source: Source, listener: Listener): void {
    this.close(tag)
    this.pages.set(tag, new HostedPage(this.surroundings, source, listener))
  }
  order(tag: number, command: string, value = ''): void {
    if (command === 'injectJavaScript') this.told.push(value)
    this.pages.get(tag)?.order(command, value)
  }
  close(tag: number): void {
    this.pages.get(tag)?.close()
    this.pages.delete(tag)
  }
  /** Finds the newest page whose address fits. */
  async find(address: RegExp): Promise<Page | undefined> {
    const pages = await Promise.all([...this.pages.values()].map(({ page }) => page))
    return pages.findLast(page => address.test(page.url()))
  }
  closeAll(): void {
    for (const tag of [...this.pages.keys()]) this.close(tag)
  }
}

class HostedPage {
  readonly page: Promise<Page>
  private readonly session: Promise<CDPSession>
  /** The last command: each waits for the one before. */
  private last: Promise<unknown>
  private isClosed = false

  constructor(
    private readonly surroundings: Surroundings,
    private readonly source: Source,
    private readonly listener: Listener,
  ) {
    this.page = surroundings.context.newPage()
    this.session = this.page.then(page => surroundings.context.newCDPSession(page))
    this.last = this.prepare().then(() => this.load())
    this.last.catch(this.unlessClosed)
  }

  order(command: string, value: string): void {
    const work = { injectJavaScript: () => this.run(value), reload: () => this.load(), goBack: () => this.goBack() }
    const order = work[command as keyof typeof work]
    if (order) this.last = this.last.then(order).catch(this.unlessClosed)
  }
  close(): void {
    this.isClosed = true
    void this.page.then(page => page.close()).catch(() => {})
  }

  private async prepare() {
    const { context, cookies, isAndroid } = this.surroundings
    const { before, sharesCookies } = this.source
    const page = await this.page
    await page.exposeFunction('tellPhone', (data: string) => this.tell('message', { url: page.url(), data }))
    await page.addInitScript(olderBrowser)
    await page.addInitScript('window.ReactNativeWebView = { postMessage: text => window.tellPhone(text) }')
    // Android runs this script beside the page's first ones, so none of them can rely on it.
    if (before && isAndroid)
      page.on('framenavigated', frame => {
        if (frame === page.mainFrame()) void this.run(before)
      })
    else if (before) await page.addInitScript(before)
    // On Android the app and its pages share all cookies. Scripts can't read the session's, and so can't delete it.
    if (sharesCookies || isAndroid)
      await context.addCookies(
        cookies.all.map(([name, value]) => ({ name, value, url: 'http://localhost/', httpOnly: true })),
      )

    page.on('load', () => this.tell('loadingFinish', { url: page.url(), loading: false }))
    page.on('response', response => {
      if (response.status() >= 400 && response.request().isNavigationRequest() && response.frame() === page.mainFrame())
        this.tell('httpError', { url: response.url(), statusCode: response.status(), description: '' })
    })
    page.on('popup', popup => {
      this.tell('openWindow', { targetUrl: popup.url() })
      void popup.close()
    })
    await this.watchNavigation()
  }

  private async watchNavigation() {
    const { isAndroid } = this.surroundings
    const session = await this.session
    const { frameTree } = await session.send('Page.getFrameTree')
    session.on('Fetch.requestPaused', async ({ requestId, request, frameId }) => {
      const isTopFrame = frameId === frameTree.frame.id
      // Android asks only about the page itself, not about addresses that the app loads, and doesn't say which frame
      // asks.
      const isAsked = !isAndroid || (isTopFrame && request.url !== this.source.address && request.method === 'GET')
      const details = { url: request.url, ...(!isAndroid && { isTopFrame }) }
      const mayGo = !isAsked || (await this.listener.ask(details))
      const answer = mayGo
        ? session.send('Fetch.continueRequest', { requestId })
        : session.send('Fetch.failRequest', { requestId, errorReason: 'Aborted' })
      answer.catch(this.unlessClosed)
    })
    await session.send('Fetch.enable', { patterns: [{ resourceType: 'Document' }] })
  }

  private async load() {
    const page = await this.page
    const { address, content } = this.source
    this.tell('loadingStart', { url: address, loading: true })
    try {
      if (content === undefined) await page.goto(address, { waitUntil: 'commit' })
      else await page.setContent(content, { waitUntil: 'commit' })
    } catch (error) {
      if (this.isClosed || String(error).includes('ERR_ABORTED')) return
      this.tell('loadingFinish', { url: address, loading: false })
      this.tell('loadingError', { url: address, code: -2, description: String(error) })
    }
  }
  private async goBack() {
    await (await this.page).goBack()
  }
  /** Runs a script in the page; errors in it are the page's own matter. */
  private async run(script: string) {
    await (await this.page).evaluate(script).catch(() => {})
  }

  private tell(event: string, details: object) {
    if (!this.isClosed) this.listener.tell(event, { title: '', canGoBack: false, canGoForward: false, ...details })
  }
  private readonly unlessClosed = (error: unknown) => {
    if (!this.isClosed) throw error
  }
}
