import Capacitor
import Foundation
import Security

/// Stores a text in the keychain of this phone. It isn't copied to backups or to the user's other devices.
@objc(LoginKeychain)
class LoginKeychain: CAPPlugin, CAPBridgedPlugin {
    let identifier = "LoginKeychain"
    let jsName = "LoginKeychain"
    let pluginMethods: [CAPPluginMethod] = [
        CAPPluginMethod(name: "get", returnType: CAPPluginReturnPromise),
        CAPPluginMethod(name: "set", returnType: CAPPluginReturnPromise)
    ]

    private let item: [String: Any] = [
        kSecClass as String: kSecClassGenericPassword,
        kSecAttrService as String: "login"
    ]

    @objc func get(_ call: CAPPluginCall) {
        var query = item
        query[kSecReturnData as String] = true
        var found: CFTypeRef?
        let status = SecItemCopyMatching(query as CFDictionary, &found)
        guard status == errSecSuccess || status == errSecItemNotFound else {
            call.reject("The keychain answers \(status)")
            return
        }
        // iOS keeps the keychain when the app is deleted. Clears it at the first start, so that a new installation has no login.
        if !UserDefaults.standard.bool(forKey: "LoginKeychain") {
            UserDefaults.standard.set(true, forKey: "LoginKeychain")
            SecItemDelete(item as CFDictionary)
            found = nil
        }
        call.resolve(["text": String(decoding: found as? Data ?? Data(), as: UTF8.self)])
    }

    @objc func set(_ call: CAPPluginCall) {
        // Allows reading while the phone is locked, because push notifications can start the app then.
        let content: [String: Any] = [
            kSecValueData as String: Data(call.getString("text", "").utf8),
            kSecAttrAccessible as String: kSecAttrAccessibleAfterFirstUnlockThisDeviceOnly
        ]
        var status = SecItemUpdate(item as CFDictionary, content as CFDictionary)
        if status == errSecItemNotFound {
            status = SecItemAdd(item.merging(content) { $1 } as CFDictionary, nil)
        }
        guard status == errSecSuccess else {
            call.reject("The keychain answers \(status)")
            return
        }
        call.resolve()
    }
}
