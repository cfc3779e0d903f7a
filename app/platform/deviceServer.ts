import Server from '@dr.pogodin/react-native-static-server'
import { Paths } from 'expo-file-system'

let server: Server | undefined

/** Serves the app's documents folder to the pages that the app hosts. */
export const deviceServer = {
  /** Answers with the folder's address, without a "/" at its end. */
  async start(): Promise<string> {
    server ??= new Server({ fileDir: decodeURI(Paths.document.uri.replace('file://', '')), port: 0 })
    return server.start()
  },
  async stop(): Promise<void> {
    await server?.stop()
    server = undefined
  },
}
