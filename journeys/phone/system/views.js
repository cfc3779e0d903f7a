/**
 * Keeps the tree of native views that the app asks for, and hands touches back to it. Nothing is laid out: every view
 * has the window's size.
 */
export default function views(phone, machine) {
  const build = JSON.parse(machine.build)
  const known = new Set(build.views)
  const isAndroid = build.platform === 'android'
  const frame = [0, 0, 390, 844]
  let root = []
  let handle
  /** An alert of the system lies over the app and takes all touches. */
  let alert
  /** Hosted pages whose process the system ended. */
  const ended = new Set()

  const all = (nodes = root) => nodes.flatMap(node => [node, ...all(node.children)])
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
        phone.appeared?.(node)
      }
    },
    registerEventHandler(next) {
      handle = next
    },
    getRelativeLayoutMetrics: () => frame,
    getBoundingClientRect: () => frame,
    measure: (_node, answer) => answer(...frame, 0, 0),
    measureInWindow: (_node, answer) => answer(...frame),
    measureLayout: (_node, _other, _fail, answer) => answer(...frame),
    findShadowNodeByTag_DEPRECATED: tag => all().find(node => node.tag === tag),
    findNodeAtPoint: (_node, _x, _y, answer) => answer(null),
    compareDocumentPosition: () => 0,
    setIsJSResponder() {},
    dispatchCommand(node, command) {
      // Android has no use for such a view any more.
      if (command === 'reload' && !isAndroid) ended.delete(node.tag)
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
  phone.start = phone.guarded(() =>
    globalThis.RN$AppRegistry.runApplication(build.component, { rootTag: 1, initialProps: {}, fabric: true }),
  )
  phone.texts = () =>
    alert?.texts ??
    texts()
      .map(textOf)
      .filter(text => /\w/.test(text))
  /** The last is the topmost. */
  phone.find = name =>
    alert
      ? alert.buttons.find(({ text }) => text === name)
      : (all().findLast(({ props }) => props.testID === name) ??
        all().findLast(({ props }) => props.accessibilityLabel === name) ??
        texts().findLast(text => textOf(text) === name))

  phone.alert = (texts, buttons) => {
    alert = { texts: [...texts, ...buttons.map(({ text }) => text)], buttons }
  }

  const pages = () => all().filter(({ name, tag }) => name === 'RNCWebView' && !ended.has(tag))
  phone.pages = () => pages().map(({ props }) => props.newSource.uri)
  phone.endPages = () => {
    for (const page of pages()) {
      ended.add(page.tag)
      tell(page, isAndroid ? 'topRenderProcessGone' : 'topContentProcessDidTerminate', { didCrash: true, url: '' })
    }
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
  }
}
