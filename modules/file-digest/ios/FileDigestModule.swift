import CryptoKit
import ExpoModulesCore

/// Sums up files that are too large to be read by a script.
public class FileDigestModule: Module {
  public func definition() -> ModuleDefinition {
    Name("FileDigest")

    // On a queue of its own: the one of all modules would be busy for seconds.
    AsyncFunction("sha1") { (file: URL) -> String in
      let handle = try FileHandle(forReadingFrom: file)
      defer { try? handle.close() }
      var hasher = Insecure.SHA1()
      while try autoreleasepool(invoking: {
        let part = try handle.read(upToCount: 64 * 1024) ?? Data()
        hasher.update(data: part)
        return !part.isEmpty
      }) {}
      return hasher.finalize().map { String(format: "%02x", $0) }.joined()
    }
    .runOnQueue(.global(qos: .utility))
  }
}
