import ExpoModulesCore
import WatchConnectivity

/// Talks with the application on the paired watch.
public class WatchLinkModule: Module {
  private lazy var link = WatchLink { [weak self] fact, isSo in
    self?.sendEvent(fact, ["isSo": isSo])
  }

  public func definition() -> ModuleDefinition {
    Name("WatchLink")

    Events("paired", "installed", "reachability")

    AsyncFunction("ask") { (fact: String, promise: Promise) in
      self.link.whenActive { session in
        promise.resolve(session.map(factsOf)?[fact] ?? false)
      }
    }
    .runOnQueue(.main)

    AsyncFunction("send") { (message: [String: Any], promise: Promise) in
      self.link.whenActive { session in
        guard let session else {
          return promise.reject("ERR_NO_WATCH", "There is no watch")
        }
        session.sendMessage(
          message,
          replyHandler: { promise.resolve($0) },
          errorHandler: { promise.reject($0) }
        )
      }
    }
    .runOnQueue(.main)

    AsyncFunction("setContext") { (message: [String: Any], promise: Promise) in
      self.link.whenActive { session in
        guard let session else {
          return promise.reject("ERR_NO_WATCH", "There is no watch")
        }
        do {
          try session.updateApplicationContext(message)
          promise.resolve()
        } catch {
          promise.reject(error)
        }
      }
    }
    .runOnQueue(.main)
  }
}

private func factsOf(_ session: WCSession) -> [String: Bool] {
  [
    "paired": session.isPaired,
    "installed": session.isWatchAppInstalled,
    "reachability": session.isReachable,
  ]
}

/// The system knows nothing of a watch before its session is active, and ends that when the user takes another watch.
private final class WatchLink: NSObject, WCSessionDelegate {
  private let onChange: (String, Bool) -> Void
  private var told: [String: Bool] = [:]
  private var waiting: [(WCSession?) -> Void] = []

  init(onChange: @escaping (String, Bool) -> Void) {
    self.onChange = onChange
  }

  /// Gives the session, or nothing on a device that can't have a watch. Belongs on the main queue.
  func whenActive(_ work: @escaping (WCSession?) -> Void) {
    guard WCSession.isSupported() else {
      return work(nil)
    }
    let session = WCSession.default
    guard session.activationState != .activated else {
      return work(session)
    }
    waiting.append(work)
    session.delegate = self
    session.activate()
  }

  private func tell(_ session: WCSession) {
    let facts = factsOf(session)
    DispatchQueue.main.async {
      let before = self.told
      self.told = facts
      // Whoever has asked knows the first ones.
      for (fact, isSo) in facts where (before[fact] ?? isSo) != isSo {
        self.onChange(fact, isSo)
      }
    }
  }

  func session(
    _ session: WCSession,
    activationDidCompleteWith activationState: WCSessionActivationState,
    error: Error?
  ) {
    DispatchQueue.main.async {
      let ready = self.waiting
      self.waiting = []
      for work in ready {
        work(activationState == .activated ? session : nil)
      }
    }
    tell(session)
  }

  func sessionWatchStateDidChange(_ session: WCSession) {
    tell(session)
  }

  func sessionReachabilityDidChange(_ session: WCSession) {
    tell(session)
  }

  func sessionDidBecomeInactive(_ session: WCSession) {}

  func sessionDidDeactivate(_ session: WCSession) {
    session.activate()
  }
}
