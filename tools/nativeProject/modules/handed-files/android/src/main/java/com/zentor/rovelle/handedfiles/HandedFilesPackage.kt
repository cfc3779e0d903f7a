package com.zentor.rovelle.handedfiles

import android.app.Activity
import android.content.Context
import android.content.Intent
import android.net.Uri
import android.os.Bundle
import expo.modules.core.interfaces.Package
import expo.modules.core.interfaces.ReactActivityLifecycleListener

/** The app hears of files that it is asked to open. One that another app shares with it becomes such a file here. */
class HandedFilesPackage : Package {
  override fun createReactActivityLifecycleListeners(activityContext: Context): List<ReactActivityLifecycleListener> =
    listOf(object : ReactActivityLifecycleListener {
      override fun onCreate(activity: Activity, savedInstanceState: Bundle?) = open(activity.intent)

      override fun onNewIntent(intent: Intent?): Boolean {
        open(intent)
        // An app that is still starting hears nothing yet: it asks the activity later what it was opened for.
        (activityContext as Activity).intent = intent
        // Whoever listens for opened files takes it from here.
        return false
      }
    })

  private fun open(intent: Intent?) {
    if (intent?.action != Intent.ACTION_SEND) return
    @Suppress("DEPRECATION")
    val file = intent.getParcelableExtra<Uri>(Intent.EXTRA_STREAM) ?: return
    intent.action = Intent.ACTION_VIEW
    intent.setDataAndType(file, intent.type)
  }
}
