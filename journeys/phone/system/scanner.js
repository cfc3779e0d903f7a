/** Measures rooms with the camera, on phones that can. It returns the same kitchen each time, at once. */
export default function scanner(phone, machine) {
  // Without a scanner the module isn't registered at all, and the view configurations stay as they
  // were.
  if (!JSON.parse(machine.build).hasScanner) return
  const { NativeModule, modules, getViewConfig } = globalThis.expo
  const { FileSystemFile } = modules.FileSystem
  const name = 'RoomScanner'
  const events = ['onReady', 'onCaptureUpdate', 'onRoomComputed', 'onError']
  const corners = [
    [0, 0],
    [4, 0],
    [4, 3],
    [0, 3],
  ]
  const kitchen = {
    walls: corners.map((from, i) => ({ from, to: corners[(i + 1) % 4], height: 2.5 })),
    openings: [],
    objects: [],
  }

  let isAllowed = false
  let view
  phone.onChange(() => {
    const [found] = phone.views(node => node.endsWith(name))
    // `onReady` is told once for each new view, recognized by its tag, and not at every change of
    // the tree. The view is kept because the session methods send their events to it.
    if (found && found.tag !== view?.tag) phone.tell(found, 'onReady', {})
    view = found
  })
  // Answers for the scanner alone and passes other modules to the function captured above.
  globalThis.expo.getViewConfig = (module, ...rest) =>
    module === name
      ? {
          validAttributes: { appearance: true, productsMap: true },
          directEventTypes: Object.fromEntries(
            events.map(registrationName => [registrationName, { registrationName }]),
          ),
        }
      : getViewConfig(module, ...rest)
  modules[name] = Object.assign(new NativeModule(), {
    isSupported: () => true,
    isCameraAllowed: () => isAllowed,
    askForCamera: async () => (isAllowed = true),
    ViewPrototypes: {
      [name]: {
        startSession: () => phone.tell(view, 'onCaptureUpdate', { complete: true }),
        stopSession() {
          // The event names the file relative to the document directory, so the scan is written
          // there before the app is told.
          new FileSystemFile(`${modules.FileSystem.documentDirectory}scan.json`).write(JSON.stringify(kitchen))
          phone.tell(view, 'onRoomComputed', {
            wallsCount: 4,
            scanOutput: 'scan.json',
            hasFurniture: false,
            withError: { code: 0, localizedDescription: '' },
            roomLabel: 'kitchen',
            roomSurface: 12,
          })
        },
      },
    },
  })
}
