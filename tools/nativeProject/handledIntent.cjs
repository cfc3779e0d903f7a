const { withMainActivity } = require('expo/config-plugins')

const replaceIn = require('./replaceIn.cjs')

const START = 'super.onCreate(null)'

/**
 * If Android has ended the app in the background, it starts it again with the file or link that first opened it. The app
 * has dealt with that, so it would import the file anew each time.
 */
module.exports = config =>
  withMainActivity(config, project =>
    replaceIn(project, START, `if (savedInstanceState != null) intent.action = null\n    ${START}`),
  )
