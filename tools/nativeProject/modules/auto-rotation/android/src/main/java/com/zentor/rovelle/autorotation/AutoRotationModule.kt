package com.zentor.rovelle.autorotation

import android.provider.Settings
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** Says whether the user lets the screen turn with the device. */
class AutoRotationModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("AutoRotation")

    Function("isOn") {
      val settings = appContext.reactContext?.contentResolver
      settings == null || Settings.System.getInt(settings, Settings.System.ACCELEROMETER_ROTATION, 1) == 1
    }
  }
}
