/**
 * Keeps the tree of native views that the app creates, and sends touches back to it. Nothing is laid out: every view is
 * as large as the window below its status bar.
 */
export default function views(phone, machine) {
  const build = JSON.parse(machine.build)
  const known = new Set(build.views)
  const frame = [0, 24, 390, 820]
  let root = []
  let handle
  /** An alert of the system lies over the app and takes all touches. */
  let alert
  const changes = []
  phone.onChange = listener => changes.push(listener)
  /** The commands that native views understand, by their kind. */
  phone.commands = {}

  const all = (nodes = root) => nodes.flatMap(node => [node, ...all(node.children)])
  const isSeeThrough = ({ props }) => /transparent/i.test(props.stackPresentation ?? '')
  /** Those that a finger reaches: neither in a tab that isn't open nor under another screen. */
  const inReach = (nodes = root) =>
    nodes.flatMap(node => {
      const { name, props, children } = node
      if (props.activityState === 0) return []
      const lowest = name === 'RNSScreenStack' ? children.findLastIndex(screen => !isSeeThrough(screen)) : 0
      return [node, ...inReach(children.slice(Math.max(lowest, 0)))]
    })
  const textOf = node => (node.name === 'RCTRawText' ? node.props.text : node.children.map(textOf).join(''))
  const texts = () => all().filter(({ name }) => name === 'RCTText')
  const tell = (node, event, details, delay = 0) =>
    machine.after(
      phone.guarded(() => handle(node.instance, event, { ...details, target: node.tag })),
      delay,
    )

  const changed = (node, changes) => ({ ...node, ...changes })
  const withProps = (node, props) => changed(node, { props: { ...node.props, ...props } })

  globalThis.__nativeComponentRegistry__hasComponent = name => known.has(name)
  phone.measures = {
    measure: (_node, answer) => answer(...frame, 0, 0),
    measureInWindow: (_node, answer) => answer(...frame),
    measureLayout: (_node, _other, _fail, answer) => answer(...frame),
  }
  globalThis.nativeFabricUIManager = {
    createNode: (tag, name, _root, props, instance) => ({ tag, name, props: props ?? {}, instance, children: [] }),
    cloneNodeWithNewChildren: (node, children = []) => changed(node, { children }),
    cloneNodeWithNewProps: withProps,
    cloneNodeWithNewChildrenAndProps: (node, ...rest) => ({
      ...withProps(node, rest.at(-1)),
      children: rest.length > 1 ? rest[0] : [],
    }),
    createChildSet: () => [],
    appendChild: (parent, child) => parent.children.push(child),
    appendChildToSet: (set, child) => set.push(child),
    completeRoot(_root, children) {
      const before = new Set(all().map(({ tag }) => tag))
      root = children
      const [x, y, width, height] = frame
      for (const node of all().filter(({ tag }) => !before.has(tag))) {
        if (node.props.onLayout) tell(node, 'topLayout', { layout: { x, y, width, height } })
        // Nothing is drawn, so every picture reports at once that it has loaded.
        if (node.name.endsWith('ExpoImage') && node.props.source?.length)
          tell(node, 'onLoad', { cacheType: 'disk', source: { ...node.props.source[0], width: 512, height: 512 } })
      }
      changes.forEach(listener => listener())
    },
    registerEventHandler(next) {
      handle = next
    },
    getRelativeLayoutMetrics: () => frame,
    getBoundingClientRect: () => frame,
    ...phone.measures,
    findShadowNodeByTag_DEPRECATED: tag => all().find(node => node.tag === tag),
    findNodeAtPoint: (_node, _x, _y, answer) => answer(null),
    compareDocumentPosition: () => 0,
    setIsJSResponder() {},
    dispatchCommand(node, command, values) {
      phone.commands[node.name]?.(node, command, values)
    },
    setNativeProps() {},
    sendAccessibilityEvent() {},
    configureNextLayoutAnimation() {},
    unstable_DefaultEventPriority: 0,
    unstable_DiscreteEventPriority: 1,
    unstable_ContinuousEventPriority: 2,
    unstable_IdleEventPriority: 3,
    unstable_getCurrentEventPriority: () => 0,
  }

  phone.tell = tell
  phone.isWithin = (parent, node) => all(parent.children).includes(node)
  phone.views = isIt => all().filter(({ name }) => isIt(name))
  phone.start = phone.guarded(() =>
    globalThis.RN$AppRegistry.runApplication(build.component, { rootTag: 1, initialProps: {}, fabric: true }),
  )
  phone.texts = () =>
    alert?.texts ??
    texts()
      .map(textOf)
      .filter(text => /\w/.test(text))
  /** Finds a view by name; of several, the last is the topmost. */
  phone.find = name =>
    alert
      ? alert.buttons.find(({ text }) => text === name)
      : (inReach().findLast(({ props }) => props.testID === name) ??
        inReach().findLast(({ props }) => props.accessibilityLabel === name) ??
        inReach().findLast(node => node.name === 'RCTText' && textOf(node) === name))

  /** `leave`: what a touch beside the alert does; without it the alert stays. */
  phone.alert = (texts, buttons, leave) => {
    alert = { texts: [...texts, ...buttons.map(({ text }) => text)], buttons, leave }
  }
  phone.touchBeside = () => {
    if (alert?.leave) phone.touch({ press: alert.leave })
  }

  phone.touch = node => {
    if (alert) {
      alert = undefined
      return void machine.after(phone.guarded(node.press), 0)
    }
    const place = { pageX: 5, pageY: 5, locationX: 5, locationY: 5 }
    const touch = { ...place, target: node.tag, identifier: 0, timestamp: machine.now(), force: 1 }
    const event = { ...touch, changedTouches: [touch], targetTouches: [touch] }
    tell(node, 'topTouchStart', { ...event, touches: [touch] })
    tell(node, 'topTouchEnd', { ...event, touches: [] }, 150)
    phone.touched(node)
  }
}
