/**
 * The separate context ("world") in which animations run. Values are passed between contexts sealed, and each context
 * opens them for itself; functions are passed as text. A function that uses a variable which wasn't passed fails here
 * as on a phone. Nothing is drawn.
 */
export default function animations(phone, machine) {
  // This function is compiled from its text inside the phone's context, so globalThis is the app's
  // global object and not that of Node.js.
  const app = globalThis
  const ui = machine.world()

  const inside = Symbol('inside')
  // A parcel is an object of the sealing context that hides a maker under a symbol. The maker gets
  // the context that opens the parcel, so one parcel can yield a different object in each.
  const seal = (make, world) =>
    Object.defineProperty(Object.assign(new world.Object(), { __serializableRef: true }), inside, { value: make })
  const open = (parcel, world) => parcel[inside](world)
  /** Makes a value once per context, so that opening it again gives the same one. */
  const once = make => {
    const made = new Map()
    return world => {
      // Asks with has, because a maker may return undefined and must not run again for that.
      if (!made.has(world)) made.set(world, make(world))
      return made.get(world)
    }
  }
  // Built with the target's own Array, so that instanceof checks hold there. The parts must be
  // parcels already: open throws on a raw value.
  const listOf = (parts, world) => world.Array.from(parts.map(part => open(part, world)))
  const objectOf = (parts, world) =>
    Object.entries(parts).reduce((made, [name, part]) => {
      made[name] = open(part, world)
      return made
    }, new world.Object())

  /** The functions that seal values in a context. */
  const sealing = world => {
    const plain = value => seal(() => value, world)
    const list = parts => seal(to => listOf(parts, to), world)
    const object = parts => seal(to => objectOf(parts, to), world)
    // The target context's own unpacker builds the value from the opened parts, so that context
    // must have __valueUnpacker by the time of the first opening.
    const unpacked = kind => parts =>
      seal(
        once(to => to.__valueUnpacker(objectOf(parts, to), kind)),
        world,
      )
    const worklet = unpacked('Worklet')
    const initial = unpacked('Handle')
    /** A function that another context can only pass back, not call. */
    const remote = value => {
      // At home this opens to the function itself, elsewhere to a new parcel with the same maker.
      // A function of the app that goes to the animations and back is therefore the same function
      // again.
      const own = to => (to === world ? value : seal(own, to))
      return seal(own, world)
    }
    const any = value => {
      // These values pass as they are, so both contexts see the same ArrayBuffer. Null is tested
      // by itself because its typeof is object.
      if (value === null || !/object|function/.test(typeof value) || value instanceof world.ArrayBuffer)
        return plain(value)
      // Has to come before the test for functions: a worklet that is a function would otherwise be
      // sealed as a remote one, which the other context can't call.
      if (value.__workletHash !== undefined) return worklet(value)
      if (value.__init) return initial(value)
      if (typeof value === 'function') return remote(value)
      return Array.isArray(value) ? list(value) : object(value)
    }
    return { plain, list, object, worklet, initial, remote, any }
  }
  // Even with a delay of 0 the job runs only after the code that scheduled it has returned. It is
  // one of the phone's timers, so stopping the phone drops it.
  const later = job => void machine.after(phone.guarded(job), 0)

  /** The functions that the animation library expects in each context. */
  const library = world => {
    const { plain, list, object, worklet, initial, remote, any } = sealing(world)
    return {
      createSerializable: any,
      createSerializableString: plain,
      createSerializableNumber: plain,
      createSerializableBoolean: plain,
      createSerializableBigInt: plain,
      createSerializableHostObject: plain,
      createSerializableUndefined: () => plain(undefined),
      createSerializableNull: () => plain(null),
      createSerializableTurboModuleLike: (_parts, value) => plain(value),
      createSerializableArray: list,
      createSerializableObject: object,
      createSerializableWorklet: worklet,
      createSerializableInitializer: initial,
      createSerializableFunction: remote,
      // Names and values are parallel lists: names a and b with values 1 and 2 open to a map of a
      // to 1 and b to 2.
      createSerializableMap: (names, values) =>
        seal(to => new to.Map(names.map((name, i) => [open(name, to), open(values[i], to)])), world),
      createSerializableSet: values => seal(to => new to.Set(listOf(values, to)), world),
      createCustomSerializable: (data, kind) =>
        seal(to => to.__customSerializableUnpacker(open(data, to), kind), world),
      registerCustomSerializable(determine, pack, unpack, kind) {
        // The registry is made at the first registration. The three functions are opened for the
        // animations' context right away, as it is the one that keeps them.
        ui.__customSerializationRegistry ??= new ui.Array()
        ui.__customSerializationRegistry[kind] = {
          determine: open(determine, ui),
          pack: open(pack, ui),
          unpack: open(unpack, ui),
        }
      },

      createSynchronizable(first) {
        const held = { value: first }
        // Each context gets a parcel of its own, but all of them carry the same held object. What
        // one context sets, the other reads next; the value in it is itself a parcel, opened at
        // each reading.
        const own = to => to.__synchronizableUnpacker(Object.assign(seal(own, to), { held }))
        return Object.assign(seal(own, world), { held })
      },
      synchronizableGetDirty: ({ held }) => open(held.value, world),
      synchronizableGetBlocking: ({ held }) => open(held.value, world),
      synchronizableSetBlocking({ held }, next) {
        held.value = next
      },
      // Both contexts run on one thread of Node.js, so there is nobody to lock out.
      synchronizableLock() {},
      synchronizableUnlock() {},
      createShareable(_host, first, _now, decorateHost, decorateGuest) {
        // The value lives in the animations' context and is made once, when first opened there.
        // Other contexts get a guest with a parcel that leads to it.
        const host = once(() => ui.__shareableHostUnpacker(open(first, ui), open(decorateHost, ui)))
        const own = to =>
          to === ui ? host(ui) : to.__shareableGuestUnpacker(2, seal(own, to), open(decorateGuest, to))
        return seal(own, world)
      },

      scheduleOnUI: job => later(() => open(job, ui)()),
      scheduleOnRuntimeWithId: (_id, job) => later(() => open(job, ui)()),
      // The inner open gives the function, which runs at once. Its result must be a parcel too,
      // which the outer open turns into a value of the app.
      runOnUISync: job => open(open(job, ui)(), app),
      runOnRuntimeSyncWithId: (_id, job) => open(open(job, ui)(), world),
      reportFatalErrorOnJS: (message, stack) => machine.report(new Error(`${message}\n${stack}`)),
      getStaticFeatureFlag: () => false,
      setDynamicFeatureFlag() {},
      getUIRuntimeHolder: () => ({}),
      getUISchedulerHolder: () => ({}),
    }
  }

  Object.assign(app, {
    __RUNTIME_KIND: 1,
    _WORKLET: false,
    _IS_FABRIC: true,
    _REANIMATED_IS_REDUCED_MOTION: false,
    __workletsModuleProxy: library(app),
  })
  let last = 0
  const drawing = name => () => {
    // Registrations share one counter, so they get 1, 2, 3 and so on, whatever their names, and no
    // two have the same number.
    if (/^(register|subscribe)/.test(name)) return ++last
    return name === 'getSettledUpdates' ? [] : false
  }
  app.__reanimatedModuleProxy = new Proxy({}, { get: (_, name) => drawing(name) })

  const { plain, list, object, worklet, initial, remote, any } = sealing(ui)
  Object.assign(ui, {
    global: ui,
    __RUNTIME_KIND: 2,
    _WORKLET: true,
    _UI: true,
    _IS_FABRIC: true,
    __DEV__: false,
    __workletsModuleProxy: library(ui),
    performance: { now: machine.now },
    // A frame comes after 16 ms, about 60 in a second, and is given the time at which it runs, on
    // the same clock as _getAnimationTimestamp.
    requestAnimationFrame: job =>
      void machine.after(
        phone.guarded(() => job(machine.now())),
        16,
      ),

    _createSerializable: any,
    _createSerializableString: plain,
    _createSerializableNumber: plain,
    _createSerializableBoolean: plain,
    _createSerializableBigInt: plain,
    _createSerializableHostObject: plain,
    _createSerializableUndefined: () => plain(undefined),
    _createSerializableNull: () => plain(null),
    _createSerializableArray: list,
    _createSerializableObject: object,
    _createSerializableWorklet: worklet,
    _createSerializableInitializer: initial,
    _createSerializableFunction: remote,
    // A synchronizable is a parcel already. Sealing it anew would cut it off from its held value.
    _createSerializableSynchronizable: parcel => parcel,

    _scheduleRemoteFunctionOnJS: (job, values) => later(() => open(job, app)(...(values ? open(values, app) : []))),
    // Unlike above, the job is a function that can be called directly; only its arguments need
    // opening.
    _scheduleHostFunctionOnJS: (job, values) => later(() => job(...(values ? open(values, app) : []))),
    _scheduleTimeoutCallback: (delay, id) =>
      void machine.after(
        phone.guarded(() => ui.__runTimeoutCallback(id)),
        delay,
      ),
    _getAnimationTimestamp: machine.now,
    _toString: String,
    _log() {},
    _beginSection() {},
    _endSection() {},
    _updateProps() {},
    _dispatchCommand() {},
    _measure: () => null,
    _notifyAboutProgress() {},
    _notifyAboutEnd() {},
    _setGestureState() {},
    _obtainProp: () => '',
  })
  // Runs as global code of the animations' context, and last, so that it finds the globals set
  // above.
  for (const text of JSON.parse(machine.build).openers) ui.eval(text)
}
