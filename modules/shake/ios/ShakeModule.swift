import ExpoModulesCore

private let shaken = Notification.Name("app.shake")

/// Nobody below a window takes the event, which therefore comes here in the end.
extension UIWindow {
  open override func motionEnded(_ motion: UIEvent.EventSubtype, with event: UIEvent?) {
    super.motionEnded(motion, with: event)
    if motion == .motionShake {
      NotificationCenter.default.post(name: shaken, object: nil)
    }
  }
}

/// Tells when the phone is shaken.
public class ShakeModule: Module {
  private var observer: NSObjectProtocol?

  private func stop() {
    if let observer {
      NotificationCenter.default.removeObserver(observer)
    }
    observer = nil
  }

  public func definition() -> ModuleDefinition {
    Name("Shake")

    Events("shake")

    OnStartObserving {
      self.observer = NotificationCenter.default.addObserver(forName: shaken, object: nil, queue: nil) {
        [weak self] _ in self?.sendEvent("shake")
      }
    }

    OnStopObserving {
      self.stop()
    }

    OnDestroy {
      self.stop()
    }
  }
}
