const { withAppDelegate, withMainActivity } = require('expo/config-plugins')

const NAME = 'rovelle'

/** Makes the system start the app's root component by its own name, because generated projects ask for another one. */
module.exports = config =>
  withAppDelegate(
    withMainActivity(config, project => rename(project, 'getMainComponentName(): String = "main"')),
    project => rename(project, 'withModuleName: "main"'),
  )

function rename(project, call) {
  const { contents } = project.modResults
  if (!contents.includes(call)) throw new Error(`The generated project names its root component in a new way: ${call}`)
  project.modResults.contents = contents.replace(call, call.replace('main', NAME))
  return project
}
