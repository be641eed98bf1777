package app.wakelock

import android.content.Context
import android.os.PowerManager
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** Keeps the processor at work while the screen is off. */
class WakeLockModule : Module() {
  private lateinit var lock: PowerManager.WakeLock

  override fun definition() = ModuleDefinition {
    Name("WakeLock")

    OnCreate {
      val context = appContext.reactContext ?: throw Exceptions.ReactContextLost()
      val powerManager = context.getSystemService(Context.POWER_SERVICE) as PowerManager
      lock = powerManager.newWakeLock(PowerManager.PARTIAL_WAKE_LOCK, "app:WakeLock")
      // Held is held, however often it was asked for, and giving it back twice is no error.
      lock.setReferenceCounted(false)
    }

    Function("hold") { lock.acquire() }

    Function("release") { lock.release() }

    OnDestroy { lock.release() }
  }
}
