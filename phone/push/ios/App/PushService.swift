import Capacitor
import UserNotifications

/// Starts the push service and passes received notifications to the app.
@objc(PushService)
class PushService: CAPPlugin, CAPBridgedPlugin, NotificationHandlerProtocol {
    let identifier = "PushService"
    let jsName = "PushService"
    let pluginMethods: [CAPPluginMethod] = ["start", "setAlias", "removeAlias", "isStopped", "resume"].map {
        CAPPluginMethod(name: $0, returnType: CAPPluginReturnPromise)
    }

    /// The tapped notification that started the app. Set by SceneDelegate, because iOS doesn't always call the handler for it.
    static var launch: UNNotificationResponse?

    private var operation = 0
    private var lastOpened: Date?

    override func load() {
        bridge?.notificationRouter.pushNotificationHandler = self
        if let launch = PushService.launch {
            PushService.launch = nil
            didReceive(response: launch)
        }
    }

    @objc func start(_ call: CAPPluginCall) {
        #if DEBUG
        let isReleased = false
        #else
        let isReleased = true
        #endif
        let account = Bundle.main.object(forInfoDictionaryKey: "PushKey") as? String ?? ""
        DispatchQueue.main.async {
            JPUSHService.setup(withOption: nil, appKey: account, channel: nil, apsForProduction: isReleased)
            JPUSHService.registrationIDCompletionHandler { _, id in
                self.notifyListeners("connected", data: ["id": id ?? ""])
            }
            UNUserNotificationCenter.current().requestAuthorization(options: [.alert, .badge, .sound]) { _, _ in
                DispatchQueue.main.async { UIApplication.shared.registerForRemoteNotifications() }
            }
            call.resolve()
        }
    }

    @objc func setAlias(_ call: CAPPluginCall) {
        operation += 1
        JPUSHService.setAlias(call.getString("alias", ""), completion: { code, _, _ in
            self.notifyListeners("alias", data: ["code": code])
        }, seq: operation)
        call.resolve()
    }

    @objc func removeAlias(_ call: CAPPluginCall) {
        operation += 1
        JPUSHService.deleteAlias({ code, _, _ in
            self.notifyListeners("alias", data: ["code": code])
        }, seq: operation)
        call.resolve()
    }

    @objc func isStopped(_ call: CAPPluginCall) {
        DispatchQueue.main.async {
            call.resolve(["stopped": !UIApplication.shared.isRegisteredForRemoteNotifications])
        }
    }

    @objc func resume(_ call: CAPPluginCall) {
        DispatchQueue.main.async {
            UIApplication.shared.registerForRemoteNotifications()
            call.resolve()
        }
    }

    func willPresent(notification: UNNotification) -> UNNotificationPresentationOptions {
        tell(notification, opened: false)
        return [.banner, .list, .badge, .sound]
    }

    func didReceive(response: UNNotificationResponse) {
        guard response.notification.date != lastOpened else { return }
        lastOpened = response.notification.date
        tell(response.notification, opened: response.actionIdentifier == UNNotificationDefaultActionIdentifier)
    }

    private func tell(_ notification: UNNotification, opened: Bool) {
        let content = notification.request.content
        JPUSHService.handleRemoteNotification(content.userInfo)
        // Leaves out the fields of the push service, which begin with "_j".
        let extras = content.userInfo.filter { key, _ in key as? String != "aps" && !"\(key)".hasPrefix("_j") }
        let text = (try? JSONSerialization.data(withJSONObject: extras)).map { String(decoding: $0, as: UTF8.self) }
        notifyListeners(
            "notice",
            data: ["opened": opened, "title": content.title, "content": content.body, "extras": text ?? ""],
            retainUntilConsumed: opened
        )
    }
}

extension AppDelegate {
    @objc(application:didRegisterForRemoteNotificationsWithDeviceToken:)
    func application(_ application: UIApplication, didRegisterForRemoteNotificationsWithDeviceToken token: Data) {
        JPUSHService.registerDeviceToken(token)
    }
}
