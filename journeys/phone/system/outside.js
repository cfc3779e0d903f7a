/** What happens around the app: its browser, files that other apps hand over, and turning the phone. */
export default function outside(phone, machine) {
  const isAndroid = JSON.parse(machine.build).platform === 'android'
  const older = globalThis.nativeModuleProxy
  const { modules } = globalThis.expo

  // ---- Addresses. The system gives the app those that it claims, also when the app opens them itself. ----

  const inBrowser = []
  phone.inBrowser = () => inBrowser
  let first = null
  let isRunning = false
  const open = (address, type) => {
    if (machine.isClaimed(address, type)) {
      if (isRunning) setTimeout(() => phone.emit('url', { url: address }), 0)
      else first = address
    } else if (type) throw new Error(`The system doesn't offer the app for a file of the type ${type}.`)
    else inBrowser.push(address)
  }
  Object.assign(isAndroid ? older.IntentAndroid : older.LinkingManager, {
    async getInitialURL() {
      isRunning = true
      return first
    },
    openURL: async address => open(address),
    canOpenURL: async () => true,
  })
  /** The user opens a file, and chooses this app for it. */
  phone.hand = (name, type, binary) => {
    const address = isAndroid
      ? `content://com.example.files/document/raw%3A%2FDownload%2F${encodeURIComponent(name)}`
      : `${modules.FileSystem.documentDirectory.replace('/var', '/private/var')}Inbox/${encodeURIComponent(name)}`
    phone.put(address, binary)
    open(address, type)
  }

  phone.choose = (name, mimeType, binary) => {
    const uri = `${modules.FileSystem.cacheDirectory}DocumentPicker/${encodeURIComponent(name)}`
    phone.put(uri, binary)
    const asset = { uri, name, mimeType, size: binary.length }
    modules.ExpoDocumentPicker.getDocumentAsync = async () => ({ canceled: false, assets: [asset] })
  }

  // ---- Which way up ----

  const UPRIGHT = 3
  let lock = 0
  modules.ExpoScreenOrientation.lockAsync = async wanted => {
    if (isAndroid && !phone.hasWindow) throw new Error('The current activity is no longer available')
    lock = wanted
  }
  const screens = () => phone.views(name => name === 'RNSScreen')
  /** The orientation that the screen in front asks for, or else a screen that contains it. */
  const wantedInFront = () => {
    const [front, ...others] = screens().reverse()
    return [front, ...others.filter(other => phone.isWithin(other, front))].find(
      screen => screen?.props.screenOrientation,
    )?.props.screenOrientation
  }
  let before = ''
  let isAsked = false
  if (isAndroid)
    phone.onChange(() => {
      const now = screens().map(({ tag }) => tag)
      isAsked ||= screens().some(({ props }) => props.screenOrientation)
      // Once a screen has asked for an orientation, it is decided anew at each change of screens.
      if (isAsked && String(now) !== before) lock = wantedInFront() === 'portrait' ? UPRIGHT : 0
      before = String(now)
    })
  phone.isUpright = () => (isAndroid ? undefined : wantedInFront()) === 'portrait' || lock === UPRIGHT
}
