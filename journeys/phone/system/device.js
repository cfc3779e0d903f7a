/** The device's files and secrets, kept in memory, its ways to the network, and its browser for signing in. */
export default function device(phone, machine) {
  const build = JSON.parse(machine.build)
  const { SharedObject, modules } = globalThis.expo
  const older = globalThis.nativeModuleProxy

  const bytesOf = binary => Uint8Array.from(binary, letter => letter.charCodeAt(0))
  const binaryOf = bytes => Array.from(bytes, byte => String.fromCharCode(byte)).join('')
  const encode = text => unescape(encodeURIComponent(text))
  const decode = binary => decodeURIComponent(escape(binary))
  const fail = text => {
    throw new Error(text)
  }
  /** The device works beside the app: whoever doesn't wait for it finds the old state. */
  const beside = work => new Promise(resolve => setTimeout(resolve, 2)).then(work)

  // ---- Files: path → content, true for a folder ----

  const disk = new Map([['/', true], ['/files', true], ['/cache', true], ...JSON.parse(machine.disk)])
  phone.disk = () => JSON.stringify([...disk])
  const parentOf = path => path.slice(0, path.lastIndexOf('/')) || '/'
  const nameOf = path => path.slice(path.lastIndexOf('/') + 1)
  const under = path => [...disk.keys()].filter(other => other === path || other.startsWith(`${path}/`))
  const addressOf = path => `file://${path.split('/').map(encodeURIComponent).join('/')}`

  class Place extends SharedObject {
    constructor(uri) {
      super()
      if (build.platform === 'android' && /[[\]^|]/.test(uri)) fail(`Illegal character in path: ${uri}`)
      this.path = decodeURIComponent(uri.replace('file://', '')).replace(/(.)\/+$/, '$1')
    }
    get uri() {
      return addressOf(this.path)
    }
    validatePath() {}
    delete() {
      if (!disk.has(this.path)) fail(`'${this.path}' does not exist`)
      under(this.path).forEach(path => disk.delete(path))
    }
    copySync(to, { overwrite } = {}) {
      if (!disk.has(this.path)) fail(`No such file: ${this.path}`)
      const goal = disk.get(to.path) === true ? `${to.path}/${nameOf(this.path)}` : to.path
      if (!disk.has(parentOf(goal))) fail('The destination does not exist')
      if (disk.has(goal) && !overwrite) fail('The destination already exists')
      under(goal).forEach(path => disk.delete(path))
      under(this.path).forEach(path => disk.set(goal + path.slice(this.path.length), disk.get(path)))
      return goal
    }
    moveSync(to, options) {
      const old = under(this.path)
      const goal = this.copySync(to, options)
      old.forEach(path => disk.delete(path))
      this.path = goal
    }
    copy(to, options) {
      return beside(() => void this.copySync(to, options))
    }
    move(to, options) {
      return beside(() => this.moveSync(to, options))
    }
  }
  class FileSystemFile extends Place {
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
    create({ intermediates, idempotent } = {}) {
      if (this.exists) return idempotent || fail('it already exists')
      const parent = parentOf(this.path)
      if (!disk.has(parent) && !intermediates) fail('No such folder')
      if (!disk.has(parent)) new FileSystemDirectory(addressOf(parent)).create({ intermediates })
      disk.set(this.path, true)
    }
    listAsRecords() {
      return under(this.path)
        .filter(path => parentOf(path) === this.path)
        .map(path => ({ isDirectory: disk.get(path) === true, uri: addressOf(path) }))
    }
  }
  Object.assign(modules.FileSystem, {
    documentDirectory: 'file:///files/',
    cacheDirectory: 'file:///cache/',
    FileSystemFile,
    FileSystemDirectory,
  })

  older.RNZipArchive.unzip = async (archive, folder) => {
    const entries = JSON.parse(machine.unzip(new FileSystemFile(addressOf(archive)).content))
    for (const [name, binary] of entries) {
      const path = `${folder.replace(/\/$/, '')}/${name}`
      new FileSystemDirectory(addressOf(parentOf(path))).create({ intermediates: true, idempotent: true })
      if (!name.endsWith('/')) disk.set(path, binary)
    }
    return folder
  }

  const secret = name => `secret ${name}`
  Object.assign(modules.ExpoSecureStore, {
    getValueWithKeyAsync: async name => disk.get(secret(name)) ?? null,
    setValueWithKeyAsync: async (value, name) => void disk.set(secret(name), value),
    deleteValueWithKeyAsync: async name => void disk.delete(secret(name)),
  })

  // ---- Network: one way for XMLHttpRequest, one for fetch ----

  const ask = async (method, url, headers, body) => {
    const answer = JSON.parse(await machine.request(method, url, JSON.stringify(headers), body))
    return answer.error === undefined ? answer : fail(answer.error)
  }
  const send = async (id, method, url, headers, { string, base64 }, type) => {
    try {
      const body = string === undefined ? base64 && atob(base64) : encode(string)
      const answer = await ask(method, url, headers, body)
      phone.emit('didReceiveNetworkResponse', [id, answer.status, answer.headers, url])
      phone.emit('didReceiveNetworkData', [id, type === 'text' ? decode(answer.binary) : btoa(answer.binary)])
      phone.emit('didCompleteNetworkResponse', [id, null])
    } catch (error) {
      phone.emit('didCompleteNetworkResponse', [id, String(error), false])
    }
  }
  let requests = 0
  older.Networking.sendRequest =
    build.platform === 'android'
      ? (method, url, id, ...rest) => void send(id, method, url, ...rest)
      : ({ method, url, headers, data, responseType }, named) => {
          named(++requests)
          void send(requests, method, url, Object.entries(headers), data, responseType)
        }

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
    async text() {
      return decode(this.answer.binary)
    }
    async arrayBuffer() {
      return bytesOf(this.answer.binary).buffer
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
    async start(url, { method, headers }, body) {
      this.response.answer = await ask(method, url, headers, body ? binaryOf(body) : undefined)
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
  older.RNAppAuth.authorize = async (_issuer, redirect_uri, client_id, _secret, scopes, _more, endpoints) => {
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
    // The browser finds no app for an address that the build doesn't claim: the user stays there.
    if (!build.signInSchemes.includes(called.split(':')[0])) return new Promise(() => {})
    const code = /code=([^&]+)/.exec(called)[1]
    const proof = queryOf({ grant_type: 'authorization_code', code, redirect_uri, client_id, code_verifier })
    const { binary } = await ask('POST', endpoints.tokenEndpoint, form, proof)
    const { access_token: accessToken, refresh_token: refreshToken, id_token: idToken } = JSON.parse(decode(binary))
    return { accessToken, refreshToken, idToken }
  }
}
