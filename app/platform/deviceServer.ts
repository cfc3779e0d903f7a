import Server from '@dr.pogodin/react-native-static-server'
import { Directory, Paths } from 'expo-file-system'

import { device } from './device'

/**
 * The one folder that hosted pages can read. Whatever else the app keeps stays out of their reach, and of other apps'.
 */
export const SERVED_FOLDER = 'served'
/** Always the same: what a page stores belongs to its address. */
const PORT = 3030

let server: Server | undefined

/** Serves `SERVED_FOLDER` to the pages that the app hosts. */
export const deviceServer = {
  /** Answers with the folder's address, without a "/" at its end. */
  async start(): Promise<string> {
    const folder = new Directory(Paths.document, SERVED_FOLDER)
    folder.create({ intermediates: true, idempotent: true })
    server ??= new Server({
      fileDir: decodeURIComponent(folder.uri.replace('file://', '').replace(/\/$/, '')),
      port: PORT,
      // iPhones close the port of an app that rests. Stopped in time, the server comes back with the app.
      stopInBackground: device.platform === 'ios',
    })
    return server.start()
  },
  async stop(): Promise<void> {
    await server?.stop()
    server = undefined
  },
}
