import { files } from '@/platform/files'
import { transfer } from '@/platform/transfer'

/** Files, downloads and uploads for the packages that community posts carry. Failures go to the caller. */
export class FileOperationsService {
  async downloadFile(source: string, target: string, progress?: (done: number, total: number) => void): Promise<void> {
    await files.write(target, await transfer.download(source, progress))
  }

  /** Copies a file that is part of the app, given as the result of `require`. */
  async copyPackagedFile(asset: number | string, target: string): Promise<void> {
    const { Asset } = await import('expo-asset')
    const { name, type, uri } = Asset.fromModule(asset)
    // In an Android build the file is inside the app, but counts as downloaded. With a new description, it is copied
    // out.
    const { localUri } = await new Asset({ name, type, uri }).downloadAsync()
    await files.bring(localUri ?? uri, target)
  }

  async zipFiles(paths: string[], target: string): Promise<string> {
    const { zipSync } = await import('fflate')
    const contents = await Promise.all(
      paths.map(async path => [path.slice(path.lastIndexOf('/') + 1), await bytes(path)] as const),
    )
    await files.write(target, zipSync(Object.fromEntries(contents)))
    return target
  }

  uploadFile = transfer.sendForm
  copyFile = files.copy
  writeFile = files.write
  unlinkItem = files.remove
  createDirectory = files.makeFolder
}

async function bytes(path: string): Promise<Uint8Array> {
  const content = await files.readBytes(path)
  if (!content) throw new Error(`No such file: ${path}`)
  return content
}
