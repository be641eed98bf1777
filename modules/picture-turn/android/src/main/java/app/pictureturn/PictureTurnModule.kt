package app.pictureturn

import android.content.Context
import android.hardware.display.DisplayManager
import android.view.Display
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** By how many degrees the picture is turned against the device, clockwise. */
class PictureTurnModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("PictureTurn")

    AsyncFunction<Int>("degrees") {
      val context = appContext.reactContext ?: throw Exceptions.ReactContextLost()
      val displays = context.getSystemService(Context.DISPLAY_SERVICE) as DisplayManager
      // Told in quarters.
      (displays.getDisplay(Display.DEFAULT_DISPLAY)?.rotation ?: 0) * 90
    }
  }
}
