package app.externalfolder

import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** The application's folder on the storage that a computer sees. */
class ExternalFolderModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("ExternalFolder")

    // Android makes it when it is asked for the first time. A phone may be without that storage for a while.
    Function("path") {
      val context = appContext.reactContext ?: throw Exceptions.ReactContextLost()
      (context.getExternalFilesDir(null) ?: context.filesDir).path
    }
  }
}
