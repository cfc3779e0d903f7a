/**
 * The native modules of the build, with their real functions. Functions that are not written here return an empty value
 * of their type.
 */
export default function modules(phone, machine) {
  const build = JSON.parse(machine.build)
  const isAndroid = build.platform === 'android'
  // One function for each kind of return value that the build's description names. Kinds not
  // listed here get a function that returns undefined.
  const plain = {
    Promise: async () => null,
    String: () => '',
    Number: () => 0,
    Boolean: () => false,
    Array: () => [],
    Object: () => ({}),
    GenericObject: () => ({}),
    TypeAlias: () => ({}),
    EventEmitter: () => ({ remove() {} }),
  }
  const constants = value => ({ getConstants: () => value })
  const window = { width: 390, height: 844, scale: 3, fontScale: 1 }
  // Used for the status bar, the safe area and Expo's constants alike, so that the three agree
  // about the upper edge.
  const insets = { top: 24, left: 0, right: 0, bottom: 24 }
  const frame = { x: 0, y: 0, width: window.width, height: window.height }
  // A build without a messaging project has no messaging app.
  const messagingApps = build.hasMessaging
    ? [{ appConfig: { name: '[DEFAULT]' }, options: { appId: 'app', projectId: 'project' } }]
    : []

  // The app reads these numbers as constants and gets the same ones back when a button is pressed,
  // so both uses must share this table.
  const alertButtons = { buttonPositive: -1, buttonNegative: -2, buttonNeutral: -3 }

  // Laid over the empty functions in `make`. An entry has an effect only if the build contains a
  // module of that name.
  const answers = {
    PlatformConstants: constants({
      reactNativeVersion: { major: 0, minor: 85, patch: 3 },
      ...(isAndroid
        ? { Version: 35, Release: '15', Model: 'none', Brand: 'none', Manufacturer: 'none', uiMode: 'normal' }
        : { osVersion: '18.0', systemName: 'iOS', interfaceIdiom: 'phone' }),
    }),
    DeviceInfo: constants({ Dimensions: { window, screen: window }, isEdgeToEdge: true }),
    SourceCode: constants({
      scriptURL: isAndroid
        ? 'assets://index.android.bundle'
        : 'file:///private/var/containers/Bundle/Application/2C3D/Rovelle.app/main.jsbundle',
    }),
    I18nManager: constants({ isRTL: false, doLeftAndRightSwapInRTL: true }),
    StatusBarManager: constants({ HEIGHT: insets.top }),
    AppState: {
      ...constants({ initialAppState: 'active' }),
      getCurrentAppState: answer => answer({ app_state: 'active' }),
    },
    DialogManagerAndroid: {
      ...constants({ buttonClicked: 'clicked', dismissed: 'dismissed', ...alertButtons }),
      // Android passes labels under fixed names, and a button without a label is left out. With
      // only `buttonPositive: 'OK'` there is one button, and pressing it answers 'clicked' and -1.
      showAlert: ({ title, message, ...labels }, _fail, answer) =>
        phone.alert(
          [title, message],
          Object.entries(alertButtons)
            .filter(([button]) => labels[button])
            .map(([button, key]) => ({ text: labels[button], press: () => answer('clicked', key) })),
        ),
    },
    AlertManager: {
      // Each button is an object with its number as the key: [{ 0: 'Cancel' }, { 1: 'Delete' }]
      // becomes two buttons, and pressing the second answers 1. Keys are strings, so they are
      // turned back into numbers.
      alertWithArgs: ({ title, message, buttons }, answer) =>
        phone.alert(
          [title, message],
          buttons.flatMap(Object.entries).map(([key, text]) => ({ text, press: () => answer(Number(key), '') })),
        ),
    },
    ActionSheetManager: {
      // Without a way to cancel, a touch beside the list does nothing.
      showActionSheetWithOptions: ({ title, options, cancelButtonIndex }, answer) =>
        phone.alert(
          [title],
          options.map((text, i) => ({ text, press: () => answer(i) })),
          cancelButtonIndex === undefined ? undefined : () => answer(cancelButtonIndex),
        ),
    },
    Appearance: { getColorScheme: () => 'light' },
    BlobModule: constants({ BLOB_URI_SCHEME: 'content', BLOB_URI_HOST: 'blobs' }),
    NativeDOMCxx: phone.measures,
    NativeMicrotasksCxx: { queueMicrotask: job => void Promise.resolve().then(phone.guarded(job)) },
    NativeIdleCallbacksCxx: {
      requestIdleCallback: job => setTimeout(() => job({ didTimeout: false, timeRemaining: () => 50 }), 1),
      cancelIdleCallback: clearTimeout,
    },
    NativePerformanceCxx: { now: machine.now },
    NativeAnimatedModule: {
      // Skips the movement and reports the final value at once, though from a timer, so that the
      // caller has finished starting the animation before `ended` runs.
      startAnimatingNode: (_id, _node, { toValue }, ended) =>
        setTimeout(() => ended?.({ finished: true, value: toValue }), 1),
      getValue: (_node, answer) => answer(0),
    },
    // Reports the network as the system sees it: connected, but without a way to the internet. So the app has to ask
    // the platform.
    RNCNetInfo: {
      getCurrentState: async () => ({ type: 'wifi', isConnected: true, isInternetReachable: false, details: {} }),
    },
    RNCSafeAreaContext: constants({ initialWindowMetrics: { insets, frame } }),
    NativeRNFBTurboApp: constants({ FIREBASE_RAW_JSON: '{}', NATIVE_FIREBASE_APPS: messagingApps }),
  }

  // Each module is made once and then kept. `device()` replaces functions on these objects, and a
  // module made anew at each access would lose them.
  const made = {}
  const make = name => {
    const functions = build.modules[name]
    // A module that the build lacks is null here, too, even if `answers` has an entry for it, so
    // the app meets the same gap as on the phone.
    if (!functions) return null
    const own = Object.entries(functions).map(([method, kind]) => [method, plain[kind] ?? (() => {})])
    return Object.assign(Object.fromEntries(own), answers[name])
  }
  globalThis.nativeModuleProxy = new Proxy({}, { get: (_, name) => (made[name] ??= make(name)) })

  // Listeners are kept per object and event name. They form a set, so adding the same function
  // twice calls it once, and removing it once is enough.
  class EventEmitter {
    #listeners = {}
    addListener(name, listener) {
      ;(this.#listeners[name] ??= new Set()).add(listener)
      return { remove: () => this.removeListener(name, listener) }
    }
    removeListener(name, listener) {
      this.#listeners[name]?.delete(listener)
    }
    removeAllListeners(name) {
      delete this.#listeners[name]
    }
    /**
     * Calls the listeners at once, in the order in which they were added. One that throws keeps
     * the later ones from being called, and the error reaches the caller of `emit`.
     */
    emit(name, ...values) {
      this.#listeners[name]?.forEach(listener => listener(...values))
    }
    listenerCount(name) {
      return this.#listeners[name]?.size ?? 0
    }
  }
  // The base of the files, folders, requests and responses in `device()`, which therefore can all
  // send events.
  class SharedObject extends EventEmitter {
    release() {}
  }
  class SharedRef extends SharedObject {}
  class NativeModule extends EventEmitter {}

  const table = (names, valueOf) => Object.fromEntries(names.map(name => [name, valueOf(name)]))
  const hex = () => Math.floor(16 * Math.random()).toString(16)
  // Functions answer null, directly or by a promise, and each class is an empty one of its own.
  // What the app needs beyond that is assigned over it, by `expoAnswers` below and by `device()`.
  const expoModule = ({ promises, functions, classes }) =>
    Object.assign(
      new NativeModule(),
      table(promises, () => async () => null),
      table(functions, () => () => null),
      table(classes, () => class extends SharedObject {}),
    )
  globalThis.expo = {
    EventEmitter,
    SharedObject,
    SharedRef,
    NativeModule,
    // Only the letters x are replaced, so the fixed 4 and 8 stay as the marks of a random UUID of
    // version 4.
    uuidv4: () => 'xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx'.replace(/x/g, hex),
    // Only the properties and events that the build's view declares are valid. A name that the
    // build doesn't contain throws.
    getViewConfig: name => ({
      validAttributes: table(build.expoModules[name].props, () => true),
      directEventTypes: table(build.expoModules[name].events, registrationName => ({ registrationName })),
    }),
    modules: table(Object.keys(build.expoModules), name => expoModule(build.expoModules[name])),
  }

  const expoAnswers = {
    ExponentConstants: { manifest: {}, executionEnvironment: 'bare', statusBarHeight: insets.top, systemFonts: [] },
    ExpoLocalization: {
      getLocales: () => [
        {
          languageTag: 'en-GB',
          languageCode: 'en',
          regionCode: 'GB',
          textDirection: 'ltr',
          measurementSystem: 'metric',
        },
      ],
      getCalendars: () => [{ timeZone: 'UTC' }],
    },
    ExpoDevice: {
      isDevice: true,
      deviceType: 1,
      modelName: 'none',
      osName: isAndroid ? 'Android' : 'iOS',
      osVersion: isAndroid ? '15' : '18.0',
    },
    ExpoApplication: {
      applicationId: 'com.zentor.rovelle',
      nativeApplicationVersion: '1.0.0',
      nativeBuildVersion: '1',
    },
    ExpoFontLoader: { getLoadedFonts: () => [] },
    ExpoMediaLibraryNext: {
      requestPermissionsAsync: async () => ({ granted: true }),
      Asset: class extends SharedObject {
        /**
         * `this` is the class here, so `create` resolves to a new empty asset, whatever it is
         * given.
         */
        static create = async () => new this()
      },
    },
    ExpoClipboard: {
      getStringAsync: async () => '',
      hasStringAsync: async () => false,
      hasUrlAsync: async () => false,
    },
  }
  // Every module named in `expoAnswers` has to be in the build, because assigning to an undefined
  // module throws.
  for (const [name, values] of Object.entries(expoAnswers)) Object.assign(globalThis.expo.modules[name], values)
}
