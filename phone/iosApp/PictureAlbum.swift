import Capacitor
import Photos

/// Saves pictures to the phone's album. iOS asks the user for permission the first time.
@objc(PictureAlbum)
class PictureAlbum: CAPPlugin, CAPBridgedPlugin {
    let identifier = "PictureAlbum"
    let jsName = "PictureAlbum"
    let pluginMethods: [CAPPluginMethod] = [CAPPluginMethod(name: "add", returnType: CAPPluginReturnPromise)]

    @objc func add(_ call: CAPPluginCall) {
        guard let file = URL(string: call.getString("uri", "")) else {
            call.reject("There is no picture")
            return
        }
        PHPhotoLibrary.requestAuthorization(for: .addOnly) { status in
            guard status == .authorized else {
                call.reject("The album is closed to the app")
                return
            }
            PHPhotoLibrary.shared().performChanges({
                PHAssetCreationRequest.forAsset().addResource(with: .photo, fileURL: file, options: nil)
            }, completionHandler: { isAdded, failure in
                if isAdded {
                    call.resolve()
                } else {
                    call.reject(failure?.localizedDescription ?? "The album has not taken the picture")
                }
            })
        }
    }
}
