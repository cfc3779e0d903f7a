import { Logger } from './Logger'

// Imported first, so that a module that fails while loading is reported too.
Logger.init()
