import ExpoModulesCore

/// By how many degrees the picture is turned against the device, clockwise.
public class PictureTurnModule: Module {
  public func definition() -> ModuleDefinition {
    Name("PictureTurn")

    AsyncFunction("degrees") { () -> Int in
      switch SceneGeometry.interfaceOrientation() {
      case .landscapeRight: return 90
      case .portraitUpsideDown: return 180
      case .landscapeLeft: return 270
      default: return 0
      }
    }.runOnQueue(.main)
  }
}
