const { withAppDelegate, withMainActivity } = require('expo/config-plugins')

const replaceIn = require('./replaceIn.cjs')

const NAME = 'rovelle'

/** Makes the system start the app's root component by its own name, because generated projects ask for another one. */
module.exports = config =>
  withAppDelegate(
    withMainActivity(config, project => rename(project, 'getMainComponentName(): String = "main"')),
    project => rename(project, 'withModuleName: "main"'),
  )

const rename = (project, call) => replaceIn(project, call, call.replace('main', NAME))
