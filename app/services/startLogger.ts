import { Logger } from './Logger'

// Imported before everything else of the app, so that a module that fails while it loads is reported too.
Logger.init()
