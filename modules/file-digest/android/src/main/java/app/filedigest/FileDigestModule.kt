package app.filedigest

import expo.modules.kotlin.functions.Coroutine
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.io.File
import java.net.URI
import java.security.DigestInputStream
import java.security.MessageDigest
import kotlinx.coroutines.Dispatchers
import kotlinx.coroutines.withContext

/** Sums up files that are too large to be read by a script. */
class FileDigestModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("FileDigest")

    // On a thread of its own: the one of all modules would be busy for seconds.
    AsyncFunction("sha1") Coroutine { file: URI ->
      withContext(Dispatchers.IO) {
        val digest = MessageDigest.getInstance("SHA-1")
        DigestInputStream(File(file).inputStream(), digest).use { stream ->
          val buffer = ByteArray(64 * 1024)
          while (stream.read(buffer) >= 0) {
            // The digest reads along.
          }
        }
        digest.digest().joinToString("") { "%02x".format(it) }
      }
    }
  }
}
