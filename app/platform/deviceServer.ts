import Server from '@dr.pogodin/react-native-static-server'
import { Directory, Paths } from 'expo-file-system'

import { device } from './device'

/**
 * The only folder that hosted pages can read. Everything else that the app stores is out of their reach, and out of
 * that of other apps.
 */
export const SERVED_FOLDER = 'served'
/** The port is always the same, as what a page stores belongs to its address. */
const PORT = 3030

let server: Server | undefined

/** Serves `SERVED_FOLDER` to the pages that the app hosts. */
export const deviceServer = {
  /** Starts the server, and answers with the folder's address, without a "/" at its end. */
  async start(): Promise<string> {
    const folder = new Directory(Paths.document, SERVED_FOLDER)
    folder.create({ intermediates: true, idempotent: true })
    server ??= new Server({
      fileDir: decodeURIComponent(folder.uri.replace('file://', '').replace(/\/$/, '')),
      port: PORT,
      // An iPhone closes the port of an app in the background. If it was stopped before, the server starts again with
      // the app.
      stopInBackground: device.platform === 'ios',
    })
    return server.start()
  },
  async stop(): Promise<void> {
    await server?.stop()
    server = undefined
  },
}
