package app.fatalerrors

import android.content.Context
import android.os.Handler
import android.os.Looper
import com.facebook.react.ReactHost
import expo.modules.core.interfaces.Package
import expo.modules.core.interfaces.ReactNativeHostHandler

/** Milliseconds in which earlier scripts may take the place of those that have failed. */
private const val UNTIL_REPLACED = 3000L

/**
 * Ends the process where an error has ended the scripts. It would live on as an empty window, whose notice goes on saying that
 * the anchor is watched, and keep back the one that tells of the end.
 */
class FatalErrorsPackage : Package {
  override fun createReactNativeHostHandlers(context: Context): List<ReactNativeHostHandler> {
    val handler = object : ReactNativeHostHandler {
      private lateinit var host: ReactHost

      override fun onDidCreateReactHost(context: Context, reactNativeHost: ReactHost) {
        host = reactNativeHost
      }

      override fun onReactInstanceException(useDeveloperSupport: Boolean, exception: Exception) {
        val endUnlessReplaced = Runnable {
          if (host.currentReactContext == null) throw exception
        }
        Handler(Looper.getMainLooper()).postDelayed(endUnlessReplaced, UNTIL_REPLACED)
      }
    }
    return listOf(handler)
  }
}
