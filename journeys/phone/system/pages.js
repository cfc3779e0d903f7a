/** Web pages inside the app, and the server that the app runs for them. A real browser shows them. */
export default function pages(phone, machine) {
  const isAndroid = JSON.parse(machine.build).platform === 'android'
  const older = globalThis.nativeModuleProxy
  const { FileSystemFile } = globalThis.expo.modules.FileSystem
  const views = () => phone.views(name => name === 'RNCWebView')
  const viewOf = tag => views().find(view => view.tag === tag)

  // ---- What a view shows ----

  /** By a view's tag: the address that it opened last, or ENDED when the system has ended its process. */
  const shown = new Map()
  // Runs at every change of the view tree, so it compares the serialized source with the one last
  // opened for this tag and leaves an equal one alone. Without that comparison each unrelated
  // change would load the page again and lose its state. A view without a `uri` takes its
  // `baseUrl` as address and brings its own `html`.
  const show = ({ tag, props }) => {
    const { uri, html, baseUrl } = props.newSource
    const source = {
      address: uri ?? baseUrl,
      content: html,
      before: props.injectedJavaScriptBeforeContentLoaded,
      sharesCookies: Boolean(props.sharedCookiesEnabled),
    }
    const text = JSON.stringify(source)
    if (shown.get(tag) === text) return
    shown.set(tag, text)
    machine.openPage(tag, text)
  }
  phone.onChange(() => {
    const now = views()
    // Views that have left the tree lose their page and their entry first, so that a tag can't
    // keep a stale source. Views whose process has ended are passed over, or this listener would
    // bring them back at the next change.
    for (const tag of shown.keys())
      if (!now.some(view => view.tag === tag)) {
        shown.delete(tag)
        machine.closePage(tag)
      }
    now.filter(({ tag }) => shown.get(tag) !== ENDED).forEach(show)
  })
  // Shares the map with serialized sources but can't equal one, as those begin with a brace.
  const ENDED = 'ended'
  phone.pages = () =>
    views()
      .filter(({ tag }) => shown.get(tag) !== ENDED)
      .map(({ props }) => props.newSource.uri)
  phone.endPages = () => {
    for (const view of views()) {
      // Marked before the app hears of it, so that a change of views that follows doesn't open the
      // page again.
      shown.set(view.tag, ENDED)
      machine.closePage(view.tag)
      phone.tell(view, isAndroid ? 'topRenderProcessGone' : 'topContentProcessDidTerminate', {
        didCrash: true,
        url: '',
      })
    }
  }
  phone.commands.RNCWebView = (view, command, [value]) => {
    if (command === 'requestFocus') return phone.leaveField()
    if (shown.get(view.tag) !== ENDED) return machine.orderPage(view.tag, command, value ?? '')
    // On Android a view whose process has ended can't be loaded again.
    if (command !== 'reload' || isAndroid) return
    // With the entry gone, `show` finds no equal source and opens the same address once more.
    shown.delete(view.tag)
    show(view)
  }

  // ---- What a page says, and asks ----

  const direct = (view, name, details) => {
    const { messagingModuleName } = view.props
    phone.call('RNCWebViewMessagingModule', name, { nativeEvent: details, messagingModuleName })
  }
  phone.pageTells = (tag, event, text) => {
    const view = viewOf(tag)
    if (!view) return
    const details = JSON.parse(text)
    // On Android a message goes through the messaging module of the view, not as an event of the
    // view. Other events get the native prefix: `message` becomes `topMessage`.
    if (event === 'message' && isAndroid) return direct(view, 'onMessage', details)
    phone.tell(view, `top${event[0].toUpperCase()}${event.slice(1)}`, details)
  }
  const questions = []
  phone.pageAsks = (tag, text) =>
    new Promise(resolve => {
      const view = viewOf(tag)
      // A view that is gone has nobody to answer for it, so the page may not load. Otherwise the
      // promise stays open until the app answers with the same identifier.
      if (!view) return resolve(false)
      // The library takes an identifier of 0 for none, so they begin with 1.
      const details = { ...JSON.parse(text), lockIdentifier: questions.push(resolve) }
      if (isAndroid) direct(view, 'onShouldStartLoadWithRequest', details)
      else phone.tell(view, 'topShouldStartLoadWithRequest', details)
    })
  // `push` returns the new length, so the first question has identifier 1 and its resolver lies at
  // index 0.
  older.RNCWebViewModule.shouldStartLoadWithLockIdentifier = (mayStart, lock) => questions[lock - 1](mayStart)

  // ---- The server ----

  const addressOf = path => `file://${path.split('/').map(encodeURIComponent).join('/')}`
  const { cacheDirectory } = globalThis.expo.modules.FileSystem
  Object.assign(older.ReactNativeFs, {
    getConstants: () => ({ TemporaryDirectoryPath: cacheDirectory.replace('file://', '').replace(/\/$/, '') }),
    mkdir: async path =>
      new globalThis.expo.modules.FileSystem.FileSystemDirectory(addressOf(path)).create({
        intermediates: true,
        idempotent: true,
      }),
    // The content arrives in base64 and is decoded before it is written.
    writeFile: async (path, content) => new FileSystemFile(addressOf(path)).write(atob(content)),
  })
  let root
  Object.assign(older.ReactNativeStaticServer, {
    async start(_id, settings) {
      const text = await new FileSystemFile(addressOf(settings)).text()
      // The root and the port stand in the settings file that the app has written. The root is set
      // before listening begins, so that the first request already finds it.
      root = /document-root = "(.*)"/.exec(text)[1]
      await machine.listen(Number(/port = (\d+)/.exec(text)[1]))
    },
    async stop() {
      root = undefined
    },
  })
  phone.served = path => {
    const file = root && new FileSystemFile(`${addressOf(root)}${path}`)
    // Gives undefined for a file that doesn't exist, and for any path while the server is stopped.
    return file?.exists ? file.content : undefined
  }
}
