/** The phone's JavaScript engine and what React Native finds there before any module is loaded. */
export default function engine(phone, machine) {
  // Functions of Node.js that the engine of this React Native version lacks: code that uses one must fail here, too.
  const missing = [
    [globalThis, 'WebAssembly', 'SharedArrayBuffer', 'Atomics', 'FinalizationRegistry'],
    [Intl, 'PluralRules', 'RelativeTimeFormat', 'ListFormat', 'Locale', 'DisplayNames', 'Segmenter'],
    [Intl, 'supportedValuesOf'],
    [Array.prototype, 'toSorted'],
    [Object.getPrototypeOf(Uint8Array).prototype, 'toSorted', 'toReversed', 'with'],
  ]
  for (const [owner, ...names] of missing) for (const name of names) delete owner[name]

  /** Wraps a function that the system calls, so that its errors are reported and not lost. */
  phone.guarded =
    job =>
    (...values) => {
      try {
        return job(...values)
      } catch (error) {
        machine.report(error)
      }
    }

  const callable = {}
  /** Sends an event to React Native's older modules. */
  phone.emit = (name, value) => callable.RCTDeviceEventEmitter().emit(name, value)
  phone.call = phone.guarded((module, method, value) => callable[module]()[method](value))

  const after = (job, delay, ...values) =>
    machine.after(
      phone.guarded(() => job(...values)),
      delay,
    )
  const repeat = (job, delay, ...values) => {
    const timer = { id: 0 }
    const next = () => {
      timer.id = after(() => {
        next()
        job(...values)
      }, delay)
    }
    next()
    return timer
  }
  const encode = text => unescape(encodeURIComponent(text))

  Object.assign(globalThis, {
    global: globalThis,
    RN$Bridgeless: true,
    RN$handleException(error, isFatal) {
      if (isFatal) machine.report(error)
      return true
    },
    RN$registerCallableModule(name, make) {
      callable[name] = make
    },
    HermesInternal: { hasPromise: () => true },
    nativeLoggingHook() {},
    nativePerformanceNow: machine.now,
    TextEncoder: class {
      encode(text = '') {
        return Uint8Array.from(encode(text), letter => letter.charCodeAt(0))
      }
    },
    atob: machine.fromBase64,
    btoa: machine.toBase64,
    setTimeout: after,
    clearTimeout: machine.forget,
    setInterval: repeat,
    clearInterval: timer => machine.forget(timer?.id),
    requestAnimationFrame: job => after(() => job(machine.now()), 16),
    cancelAnimationFrame: machine.forget,
    nativeRuntimeScheduler: {
      unstable_ImmediatePriority: 1,
      unstable_UserBlockingPriority: 2,
      unstable_NormalPriority: 3,
      unstable_LowPriority: 4,
      unstable_IdlePriority: 5,
      unstable_getCurrentPriorityLevel: () => 3,
      unstable_shouldYield: () => false,
      unstable_requestPaint() {},
      unstable_now: machine.now,
      unstable_scheduleCallback(_priority, job) {
        const task = { job }
        const run = () => {
          const rest = task.job?.(false)
          task.job = typeof rest === 'function' ? rest : null
          if (task.job) after(run, 0)
        }
        after(run, 0)
        return task
      },
      unstable_cancelCallback(task) {
        task.job = null
      },
    },
  })
}
