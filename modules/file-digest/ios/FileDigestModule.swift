import CryptoKit
import ExpoModulesCore

/// Sums up files that are too large to be read by a script, and tells and asks the system what Expo's own files don't.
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

    // With what the system clears when somebody needs the room. 0 where it doesn't know.
    Function("freeSpace") { () -> Double in
      let home = URL(fileURLWithPath: NSHomeDirectory())
      let values = try home.resourceValues(forKeys: [.volumeAvailableCapacityForImportantUsageKey])
      return Double(values.volumeAvailableCapacityForImportantUsage ?? 0)
    }

    Function("keepOutOfBackup") { (folder: URL) in
      var folder = folder
      var values = URLResourceValues()
      values.isExcludedFromBackup = true
      try folder.setResourceValues(values)
    }
  }
}
