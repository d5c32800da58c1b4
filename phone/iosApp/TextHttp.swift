import Capacitor
import UIKit

class AppViewController: CAPBridgeViewController {
    override func capacitorDidLoad() {
        bridge?.registerPluginInstance(TextHttp())
        bridge?.registerPluginInstance(LoginKeychain())
        bridge?.registerPluginInstance(PictureAlbum())
        webView?.allowsBackForwardNavigationGestures = true
    }

    /// Keeps the style of the status bar. The status bar plug-in resets it whenever a screen of iOS closes, such as the camera.
    override func viewDidAppear(_ animated: Bool) {
        let style = statusBarStyle
        super.viewDidAppear(animated)
        DispatchQueue.main.async { self.setStatusBarStyle(style) }
    }
}

/// Sends POST, PUT and DELETE requests and returns the response as text. Replaces Capacitor's plug-in of the same name, which
/// parses JSON responses, so that ids of 19 digits lose their last digits.
@objc(TextHttp)
class TextHttp: CAPPlugin, CAPBridgedPlugin {
    let identifier = "TextHttp"
    let jsName = "CapacitorHttp"
    let pluginMethods: [CAPPluginMethod] = [CAPPluginMethod(name: "request", returnType: CAPPluginReturnPromise)]

    @objc func request(_ call: CAPPluginCall) {
        do {
            let request = try urlRequest(call)
            URLSession.shared.dataTask(with: request) { data, response, error in
                guard let response = response as? HTTPURLResponse else {
                    call.reject(error?.localizedDescription ?? "No answer", nil, error)
                    return
                }
                // Writes header names in capitals. If the bridge finds a "content-type" of JSON, it encodes the text a second time.
                var headers: [String: String] = [:]
                for (name, value) in response.allHeaderFields {
                    headers["\(name)".uppercased()] = "\(value)"
                }
                call.resolve([
                    "status": response.statusCode,
                    "url": response.url?.absoluteString ?? "",
                    "headers": headers,
                    "data": String(decoding: data ?? Data(), as: UTF8.self)
                ])
            }.resume()
        } catch {
            call.reject(error.localizedDescription, nil, error)
        }
    }

    private func urlRequest(_ call: CAPPluginCall) throws -> URLRequest {
        guard let url = URL(string: call.getString("url", "")) else { throw URLError(.badURL) }
        let request = CapacitorUrlRequest(url, method: call.getString("method", "GET"))
        request.setRequestHeaders((call.getObject("headers") ?? [:]) as [String: Any])
        if let body = call.options["data"] as? JSValue {
            try request.setRequestBody(body, call.getString("dataType"))
        }
        return request.getUrlRequest()
    }
}
