package app.shake

import android.content.Context
import android.hardware.SensorManager
import com.facebook.react.common.ShakeDetector
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** Tells when the phone is shaken. Only in front: the sensor would keep a phone in a pocket busy. */
class ShakeModule : Module() {
  private val detector = ShakeDetector({ sendEvent("shake") })
  private var isHeard = false
  private var isInFront = true

  private fun listen() {
    detector.stop()
    if (isHeard && isInFront) {
      val context = appContext.reactContext ?: throw Exceptions.ReactContextLost()
      detector.start(context.getSystemService(Context.SENSOR_SERVICE) as SensorManager)
    }
  }

  override fun definition() = ModuleDefinition {
    Name("Shake")

    Events("shake")

    OnStartObserving {
      isHeard = true
      listen()
    }

    OnStopObserving {
      isHeard = false
      listen()
    }

    OnActivityEntersForeground {
      isInFront = true
      listen()
    }

    OnActivityEntersBackground {
      isInFront = false
      listen()
    }

    OnDestroy { detector.stop() }
  }
}
