package app.alarmsound

import android.media.AudioManager
import androidx.media3.common.AudioAttributes
import androidx.media3.common.C
import androidx.media3.exoplayer.ExoPlayer
import expo.modules.kotlin.functions.Queues
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import expo.modules.kotlin.sharedobjects.SharedRef

/** Lets a player of expo-audio sound as an alarm: from the phone as well, whatever is connected to it, and at an alarm's volume. */
class AlarmSoundModule : Module() {
  private var isSounding = false

  /** Whoever holds the phone turns down what they hear. */
  private fun giveKeys() {
    appContext.currentActivity?.volumeControlStream =
      if (isSounding) AudioManager.STREAM_ALARM else AudioManager.USE_DEFAULT_STREAM_TYPE
  }

  override fun definition() = ModuleDefinition {
    Name("AlarmSound")

    AsyncFunction("makeAlarm") { player: SharedRef<ExoPlayer> ->
      val attributes = AudioAttributes.Builder()
        .setUsage(C.USAGE_ALARM)
        .setContentType(C.AUDIO_CONTENT_TYPE_SONIFICATION)
        .build()
      // Whoever asks for the focus may lose it, and falls silent then.
      player.ref.setAudioAttributes(attributes, false)
    }.runOnQueue(Queues.MAIN)

    AsyncFunction("setSounding") { sounds: Boolean ->
      isSounding = sounds
      giveKeys()
    }.runOnQueue(Queues.MAIN)

    OnActivityEntersForeground { giveKeys() }
  }
}
