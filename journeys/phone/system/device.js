/** The device's files and secrets (kept in memory), its network, and its browser for signing in. */
export default function device(phone, machine) {
  const build = JSON.parse(machine.build)
  const isAndroid = build.platform === 'android'
  // `modules()` sets both `expo` and `nativeModuleProxy`, so it has to run before this function,
  // which replaces functions on the objects it finds there.
  const { SharedObject, modules } = globalThis.expo
  const older = globalThis.nativeModuleProxy

  // File contents, bodies and answers are kept as binary strings: one letter per byte, with codes
  // from 0 to 255. That lets them pass through JSON, and their length is the size in bytes.
  const bytesOf = binary => Uint8Array.from(binary, letter => letter.charCodeAt(0))
  const binaryOf = bytes => Array.from(bytes, byte => String.fromCharCode(byte)).join('')
  // Text to UTF-8 as a binary string: `encodeURIComponent` writes é as %C3%A9, and `unescape`
  // makes two letters of it, so its length is 2. `decode` goes the opposite way and throws if the
  // bytes aren't valid UTF-8.
  const encode = text => unescape(encodeURIComponent(text))
  const decode = binary => decodeURIComponent(escape(binary))
  const fail = text => {
    throw new Error(text)
  }
  /** Device functions answer later, as on a phone. Code that doesn't wait for them finds the old state. */
  const beside = work => new Promise(resolve => setTimeout(resolve, 2)).then(work)

  // ---- Files: path → content, true for a folder ----

  const home = isAndroid ? '/data/user/0/com.zentor.rovelle' : '/var/mobile/Containers/Data/Application/0A1B'
  const [documents, cache] = isAndroid ? ['files', 'cache'] : ['Documents', 'Library/Caches']
  const packaged = isAndroid ? undefined : '/private/var/containers/Bundle/Application/2C3D/Rovelle.app'
  // The root has to be there from the start, because creating folders with `intermediates` climbs
  // until it finds a parent that exists. Secrets are in the same map, so they are kept and
  // restored together with the files.
  const disk = new Map([['/', true], ...JSON.parse(machine.disk)])
  /** The files at the moment when the app ended in the middle of a replacement. */
  let left
  phone.disk = () =>
    JSON.stringify(
      // Files that another app has handed over are gone after a restart.
      left ?? [...disk].filter(([path]) => !path.startsWith('content:')),
    )
  phone.stored = key => disk.get(`${home}/${documents}/storage/${key}`)
  // For '/a' the slice is empty, and the root is returned instead.
  const parentOf = path => path.slice(0, path.lastIndexOf('/')) || '/'
  const nameOf = path => path.slice(path.lastIndexOf('/') + 1)
  // The slash in the comparison keeps '/a/bc' out of the contents of '/a/b'. The result is a
  // separate array, so callers can change `disk` while they go through it.
  const under = path => [...disk.keys()].filter(other => other === path || other.startsWith(`${path}/`))
  const addressOf = path => `file://${path.split('/').map(encodeURIComponent).join('/')}`

  // Holds only a path, and the content stays in `disk`. So two objects with the same path see each
  // other's changes, and an object can exist for a file that doesn't.
  class Place extends SharedObject {
    constructor(uri) {
      super()
      // Only raw characters are refused. `addressOf` escapes them, so addresses made from a path
      // pass this check.
      if (isAndroid && /[[\]^|]/.test(uri)) fail(`Illegal character in path: ${uri}`)
      this.isForeign = uri.startsWith('content:')
      const path = decodeURIComponent(uri.replace('file://', '')).replace(/(.)\/+$/, '$1')
      // On an iPhone the same folders have two names.
      this.path = this.isForeign ? uri : path.replace(/^\/private(?=\/var\/mobile)/, '')
      // A packaged file enters `disk` when its address is first used, because the app's folder is
      // not listed there beforehand.
      if (packaged && path.startsWith(packaged) && !disk.has(path))
        disk.set(path, machine.packaged(path.slice(packaged.length)))
    }
    get uri() {
      return this.isForeign ? this.path : addressOf(this.path)
    }
    validatePath() {}
    delete() {
      if (!disk.has(this.path)) fail(`'${this.path}' does not exist`)
      under(this.path).forEach(path => disk.delete(path))
    }
    /**
     * Returns the path where the copy really is, which `moveSync` needs. All checks come before
     * the first change, so a refused copy leaves the files as they were.
     */
    copySync(to, { overwrite } = {}) {
      if (!disk.has(this.path)) fail(`No such file: ${this.path}`)
      // An existing folder as the destination means "into it": copying /a/x.txt to the folder /b
      // gives /b/x.txt.
      const goal = disk.get(to.path) === true ? `${to.path}/${nameOf(this.path)}` : to.path
      if (!disk.has(parentOf(goal))) fail('The destination does not exist')
      if (disk.has(goal) && !overwrite) fail('The destination already exists')
      // Keeps the state between removing the old file and writing the new one, where neither is at
      // the destination. `phone.disk` returns this state from then on, whatever the app still
      // writes. The pattern is cleared, so this happens once per setting.
      if (phone.endsInReplacing?.test(goal) && disk.has(goal)) {
        left = [...disk].filter(([path]) => path !== goal)
        phone.endsInReplacing = undefined
      }
      // The old contents go first, or files of a replaced folder would remain among the new ones.
      // Then each path keeps its part below the source: copying /a to /b turns /a/x into /b/x.
      under(goal).forEach(path => disk.delete(path))
      under(this.path).forEach(path => disk.set(goal + path.slice(this.path.length), disk.get(path)))
      return goal
    }
    /**
     * The old paths are collected before copying, so that entries which the copy adds are not
     * deleted with them. Afterwards the object points to the new place.
     */
    moveSync(to, options) {
      if (this.isForeign) fail('Content provider file cannot be moved')
      const old = under(this.path)
      const goal = this.copySync(to, options)
      old.forEach(path => disk.delete(path))
      this.path = goal
    }
    /**
     * The work runs inside the promise, so a failure rejects it instead of being thrown at the
     * caller.
     */
    copy(to, options) {
      return beside(() => void this.copySync(to, options))
    }
    move(to, options) {
      return beside(() => this.moveSync(to, options))
    }
  }
  class FileSystemFile extends Place {
    /**
     * An empty file is an empty string, so the type is compared and not the truth of the value. A
     * folder at the same path doesn't count as a file.
     */
    get exists() {
      return typeof disk.get(this.path) === 'string'
    }
    get content() {
      return this.exists ? disk.get(this.path) : fail(`No such file: ${this.path}`)
    }
    get size() {
      return this.exists ? this.content.length : null
    }
    create({ overwrite } = {}) {
      if (disk.has(this.path) && !overwrite) fail('it already exists')
      if (!disk.has(parentOf(this.path))) fail('No such folder')
      disk.set(this.path, '')
    }
    /**
     * Replaces the whole content. A missing file goes through `create` first, which fails if its
     * folder doesn't exist.
     */
    write(content) {
      if (!this.exists) this.create()
      disk.set(this.path, typeof content === 'string' ? encode(content) : binaryOf(content))
    }
    async text() {
      return decode(this.content)
    }
    async bytes() {
      return bytesOf(this.content)
    }
  }
  class FileSystemDirectory extends Place {
    get exists() {
      return disk.get(this.path) === true
    }
    /**
     * With `intermediates`, missing parents are created first, from the top down. An existing
     * folder is an error unless `idempotent` is set.
     */
    create({ intermediates, idempotent } = {}) {
      if (this.exists) return idempotent || fail('it already exists')
      const parent = parentOf(this.path)
      if (!disk.has(parent) && !intermediates) fail('No such folder')
      if (!disk.has(parent)) new FileSystemDirectory(addressOf(parent)).create({ intermediates })
      disk.set(this.path, true)
    }
    /**
     * Direct children only: `under` also finds deeper entries and the folder itself, which the
     * filter drops.
     */
    listAsRecords() {
      return under(this.path)
        .filter(path => parentOf(path) === this.path)
        .map(path => ({ isDirectory: disk.get(path) === true, uri: addressOf(path) }))
    }
  }
  for (const folder of [documents, cache])
    new FileSystemDirectory(`file://${home}/${folder}`).create({ intermediates: true, idempotent: true })
  Object.assign(modules.FileSystem, {
    documentDirectory: `file://${home}/${documents}/`,
    cacheDirectory: `file://${home}/${cache}/`,
    FileSystemFile,
    FileSystemDirectory,
    // The file is written only after every check, so a failed download leaves an earlier file at
    // that path untouched.
    async downloadFileAsync(url, file) {
      const { status, binary, isBroken } = await ask('GET', url, [])
      if (isBroken) fail('Call to function ‘FileSystem.downloadFileAsync’ has been rejected: unexpected end of stream')
      if (status !== 200) fail(`Unable to download a file: response has status: ${status}`)
      if (phone.isFull) fail('write failed: ENOSPC (No space left on device)')
      disk.set(file.path, binary)
      return file.uri
    },
  })
  /** Puts a file there from outside the app. */
  phone.put = (address, binary) => {
    const file = new FileSystemFile(address)
    // A file from another app has no folder on this disk, so only its content is stored.
    if (!file.isForeign)
      new FileSystemDirectory(addressOf(parentOf(file.path))).create({ intermediates: true, idempotent: true })
    disk.set(file.path, binary)
  }
  modules.ExpoAsset.downloadAsync = async (uri, _hash, type) => {
    // Only on an iPhone are the app's pictures files.
    if (uri.startsWith('file:')) return uri
    if (!isAndroid || uri.includes(':')) fail(`Unable to download asset from url: ${uri}`)
    const copy = `file://${home}/${cache}/ExponentAsset-${uri}.${type}`
    phone.put(copy, machine.packaged(uri))
    return copy
  }

  older.RNZipArchive.unzip = async (archive, folder) => {
    const entries = JSON.parse(machine.unzip(new FileSystemFile(addressOf(archive)).content))
    for (const [name, binary] of entries) {
      const path = `${folder.replace(/\/$/, '')}/${name}`
      // An archive may list files without their folders. For an entry 'a/' the path ends with a
      // slash, so its parent is the folder 'a' itself, which is created here; the next line then
      // has nothing to write.
      new FileSystemDirectory(addressOf(parentOf(path))).create({ intermediates: true, idempotent: true })
      if (!name.endsWith('/')) disk.set(path, binary)
    }
    return folder
  }

  // These keys don't begin with a slash, so they are never listed, copied or deleted as part of a
  // folder.
  const secret = name => `secret ${name}`
  Object.assign(modules.ExpoSecureStore, {
    getValueWithKeyAsync: async name => disk.get(secret(name)) ?? null,
    setValueWithKeyAsync: async (value, name) => void disk.set(secret(name), value),
    deleteValueWithKeyAsync: async name => void disk.delete(secret(name)),
  })

  // ---- Network: one way for XMLHttpRequest, one for fetch ----

  const ask = async (method, url, headers, body, hasCookies = true) => {
    if (url.startsWith('file:')) return { url, status: 200, headers: {}, binary: new FileSystemFile(url).content }
    const answer = JSON.parse(await machine.request(method, url, JSON.stringify(headers), body, hasCookies))
    return answer.error === undefined ? answer : fail(answer.error)
  }
  const BOUNDARY = 'a-part-of-the-form'
  const partOf = ({ headers, string, uri }) => {
    // Android gets the headers as pairs, an iPhone as an object. The empty line after them
    // separates them from the content.
    const lines = (isAndroid ? headers : Object.entries(headers)).map(pair => `${pair.join(': ')}\r\n`)
    const content = uri === undefined ? encode(string) : new FileSystemFile(uri).content
    return `--${BOUNDARY}\r\n${lines.join('')}\r\n${content}\r\n`
  }
  /** Headers and body in the form that the device takes. */
  const written = (headers, { string, base64, uri, formData }) => {
    // The caller's content type is replaced, because the receiver needs the boundary in it to find
    // the parts. The last boundary ends with two more hyphens.
    if (formData) {
      const others = headers.filter(([name]) => !/^content-type$/i.test(name))
      const type = ['content-type', `multipart/form-data; boundary=${BOUNDARY}`]
      return [[...others, type], `${formData.map(partOf).join('')}--${BOUNDARY}--\r\n`]
    }
    // Compares with undefined, so that an empty string still counts as a body. Without any of the
    // three sources the body stays undefined.
    const body =
      string !== undefined
        ? encode(string)
        : base64 !== undefined
          ? atob(base64)
          : uri && new FileSystemFile(uri).content
    if (isAndroid && body !== undefined && !headers.some(([name]) => /^content-type$/i.test(name)))
      fail('Payload is set but no content-type header specified')
    return [headers, body]
  }
  // Reports everything by events and catches every failure, since its callers don't wait for it.
  // An answer that broke off first delivers its status and the part that came, and then completes
  // with an error.
  const send = async (id, method, url, headers, data, type, hasCookies) => {
    try {
      if (isAndroid && !/^https?:/.test(url) && type !== 'blob') fail(`Expected URL scheme 'http' or 'https': ${url}`)
      const answer = await ask(method, url, ...written(headers, data), hasCookies)
      phone.emit('didReceiveNetworkResponse', [id, answer.status, answer.headers, url])
      phone.emit('didReceiveNetworkData', [id, type === 'text' ? decode(answer.binary) : btoa(answer.binary)])
      if (answer.isBroken) fail('unexpected end of stream')
      phone.emit('didCompleteNetworkResponse', [id, null])
    } catch (error) {
      phone.emit('didCompleteNetworkResponse', [id, String(error), false])
    }
  }
  let requests = 0
  older.Networking.sendRequest = isAndroid
    ? (method, url, id, headers, data, type, _progress, _timeout, hasCookies) =>
        void send(id, method, url, headers, data, type, hasCookies)
    : ({ method, url, headers, data, responseType, withCredentials }, named) => {
        // The caller must know the number before `send` starts: a body that can't be read fails at
        // once, and its event would otherwise come before the number.
        named(++requests)
        void send(requests, method, url, Object.entries(headers), data, responseType, withCredentials)
      }
  for (const name of ['clearAll', 'clearAllStores', 'removeSessionCookies'])
    older.CookieManager[name] = async () => {
      machine.clearCookies()
      return true
    }

  // Has status -1 and no content until `NativeRequest.start` puts the real answer in.
  class NativeResponse extends SharedObject {
    answer = { status: -1, headers: {}, binary: '' }
    get status() {
      return this.answer.status
    }
    get url() {
      return this.answer.url
    }
    get _rawHeaders() {
      return Object.entries(this.answer.headers)
    }
    /**
     * The whole answer. If the connection broke, Android takes the part that came for the whole, and an iPhone waits
     * forever.
     */
    async whole() {
      if (this.answer.isBroken && !isAndroid) await new Promise(() => {})
      return this.answer.binary
    }
    async text() {
      return decode(await this.whole())
    }
    async arrayBuffer() {
      return bytesOf(await this.whole()).buffer
    }
    async startStreaming() {
      return bytesOf(this.answer.binary)
    }
  }
  class NativeRequest extends SharedObject {
    constructor(response) {
      super()
      this.response = response
    }
    async start(url, { method, headers, credentials }, body) {
      const content = body ? binaryOf(body) : undefined
      this.response.answer = await ask(method, url, headers, content, credentials === 'include')
      // The event comes from a later timer, so that code waiting for `start` can continue first.
      setTimeout(() => this.response.emit('readyForJSFinalization'), 0)
    }
    async cancel() {}
  }
  Object.assign(modules.ExpoFetchModule, { NativeResponse, NativeRequest })

  // ---- Sign-in ----

  const form = [['content-type', 'application/x-www-form-urlencoded']]
  const queryOf = values =>
    Object.entries(values)
      .map(pair => pair.map(encodeURIComponent).join('='))
      .join('&')
  // Serves both the first sign-in and the refresh, which differ only in `proof`. The query is
  // plain ASCII after escaping, so it can be sent without `encode`. A token that the answer lacks
  // is undefined in the result.
  const tokens = async ({ tokenEndpoint }, proof) => {
    const { status, binary } = await ask('POST', tokenEndpoint, form, queryOf(proof))
    if (status !== 200) fail(`Token request failed: ${status}`)
    const { access_token: accessToken, refresh_token: refreshToken, id_token: idToken } = JSON.parse(decode(binary))
    return { accessToken, refreshToken, idToken }
  }
  older.RNAppAuth.authorize = async (_issuer, redirect_uri, client_id, _secret, scopes, _more, endpoints) => {
    // The sign-in page gets only the hash of this value. The value itself goes out with the code
    // in `tokens`, which lets the server check that both requests come from the same app.
    const code_verifier = machine.hash(String(Math.random()))
    const question = {
      client_id,
      redirect_uri,
      scope: scopes.join(' '),
      response_type: 'code',
      code_challenge: machine.hash(code_verifier),
      code_challenge_method: 'S256',
    }
    const called = await machine.signIn(`${endpoints.authorizationEndpoint}?${queryOf(question)}`)
    // If the build doesn't claim the address, the browser finds no app for it, and the user stays there.
    if (!build.signInSchemes.includes(called.split(':')[0])) return new Promise(() => {})
    const code = /code=([^&]+)/.exec(called)[1]
    return tokens(endpoints, { grant_type: 'authorization_code', code, redirect_uri, client_id, code_verifier })
  }
  older.RNAppAuth.refresh = (_issuer, _address, client_id, _secret, refresh_token, _scopes, _more, endpoints) =>
    tokens(endpoints, { grant_type: 'refresh_token', refresh_token, client_id })
}
