package app.wakelock

import android.content.Context
import android.os.PowerManager
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** Keeps the processor at work while the screen is off. */
class WakeLockModule : Module() {
  private lateinit var lock: PowerManager.WakeLock

  /** Ends by itself, and leaves the other as it is: people may sleep under that. */
  private lateinit var briefLock: PowerManager.WakeLock

  override fun definition() = ModuleDefinition {
    Name("WakeLock")

    OnCreate {
      val context = appContext.reactContext ?: throw Exceptions.ReactContextLost()
      val powerManager = context.getSystemService(Context.POWER_SERVICE) as PowerManager
      // Held is held, however often it was asked for, and giving it back twice is no error.
      fun newLock(tag: String) =
        powerManager.newWakeLock(PowerManager.PARTIAL_WAKE_LOCK, tag).apply { setReferenceCounted(false) }
      lock = newLock("app:WakeLock")
      briefLock = newLock("app:BriefWakeLock")
    }

    Function("hold") { lock.acquire() }

    Function("release") { lock.release() }

    Function("holdBriefly") { milliseconds: Int -> briefLock.acquire(milliseconds.toLong()) }

    OnDestroy {
      lock.release()
      briefLock.release()
    }
  }
}
