/*
 * Wraps the loading and saving of texts so that a failure is reported under the operation's name
 * and still reaches the caller.
 */
import { Logger } from './Logger'
import { loadString, saveString } from './storage'

/** Stores texts by their keys. */
export class KeyValueStorageService {
  loadString = (key: string): Promise<string | null> => loadString(key).catch(reported('loadString'))
  saveString = (key: string, text: string): Promise<void> => saveString(key, text).catch(reported('saveString'))
}

const reported =
  (operation: string) =>
  (error: unknown): never => {
    // Reports a copy, as the error thrown next must keep its message.
    Logger.reportCopy(`KeyValueStorageService.${operation}`, error)
    throw error
  }
