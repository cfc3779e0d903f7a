const { withMainActivity } = require('expo/config-plugins')

const replaceIn = require('./replaceIn.cjs')

const START = 'super.onCreate(null)'
const IS_BACK =
  'savedInstanceState != null || (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0'

/**
 * If Android has ended the app, it starts it again, also from the list of recent apps, with the file, link or message that
 * first opened it. The app has dealt with that, so it would import the file, or open the message, anew.
 */
module.exports = config =>
  withMainActivity(config, project =>
    replaceIn(project, START, `if (${IS_BACK}) intent = android.content.Intent()\n    ${START}`),
  )
