internal import Expo
import React

/** Starts the application in its scene, and hands on to the app delegate what the system now tells scenes only. */
class SceneDelegate: UIResponder, UIWindowSceneDelegate {
  var window: UIWindow?

  private var application: UIApplication { UIApplication.shared }
  private var appDelegate: AppDelegate? { application.delegate as? AppDelegate }

  func scene(
    _ scene: UIScene,
    willConnectTo session: UISceneSession,
    options connectionOptions: UIScene.ConnectionOptions
  ) {
    guard let windowScene = scene as? UIWindowScene, let appDelegate else {
      return
    }
    let window = UIWindow(windowScene: windowScene)
    self.window = window
    let running = appDelegate.window?.rootViewController
    appDelegate.window?.rootViewController = nil
    // Native modules look for the window there.
    appDelegate.window = window
    if let running {
      // The system has started us before, for a position.
      window.rootViewController = running
      window.makeKeyAndVisible()
    } else {
      appDelegate.reactNativeFactory?.startReactNative(
        withModuleName: "main",
        in: window,
        initialProperties: ["launchAddress": launchAddress(from: connectionOptions)],
        launchOptions: nil)
    }

    self.scene(scene, openURLContexts: connectionOptions.urlContexts)
    connectionOptions.userActivities.forEach { self.scene(scene, continue: $0) }
  }

  func sceneDidDisconnect(_ scene: UIScene) {
    window = nil
    appDelegate?.window = nil
  }

  /** The link that opened this window. React Native itself keeps that of the first one. */
  private func launchAddress(from options: UIScene.ConnectionOptions) -> String {
    let browsing = options.userActivities.first { $0.activityType == NSUserActivityTypeBrowsingWeb }
    return (options.urlContexts.first?.url ?? browsing?.webpageURL)?.absoluteString ?? ""
  }

  func scene(_ scene: UIScene, openURLContexts contexts: Set<UIOpenURLContext>) {
    for context in contexts {
      var options: [UIApplication.OpenURLOptionsKey: Any] = [.openInPlace: context.options.openInPlace]
      options[.sourceApplication] = context.options.sourceApplication
      options[.annotation] = context.options.annotation
      _ = appDelegate?.application(application, open: context.url, options: options)
    }
  }

  func scene(_ scene: UIScene, continue userActivity: NSUserActivity) {
    _ = appDelegate?.application(application, continue: userActivity, restorationHandler: { _ in })
  }

  func sceneDidBecomeActive(_ scene: UIScene) {
    appDelegate?.applicationDidBecomeActive(application)
  }

  func sceneWillResignActive(_ scene: UIScene) {
    appDelegate?.applicationWillResignActive(application)
  }

  func sceneWillEnterForeground(_ scene: UIScene) {
    appDelegate?.applicationWillEnterForeground(application)
  }

  func sceneDidEnterBackground(_ scene: UIScene) {
    appDelegate?.applicationDidEnterBackground(application)
  }
}
