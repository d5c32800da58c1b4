import Capacitor
import UIKit

class AppViewController: CAPBridgeViewController {
    override func capacitorDidLoad() {
        bridge?.registerPluginInstance(TextHttp())
        bridge?.registerPluginInstance(LoginKeychain())
        bridge?.registerPluginInstance(PictureAlbum())
        webView?.allowsBackForwardNavigationGestures = true
    }

    /// After each screen of the phone, such as the camera, the status bar's plug-in sets its first style again.
    override func viewDidAppear(_ animated: Bool) {
        let style = statusBarStyle
        super.viewDidAppear(animated)
        DispatchQueue.main.async { self.setStatusBarStyle(style) }
    }
}

/// Sends the requests that carry a body, in place of Capacitor's plug-in of the same name. That one turns JSON answers
/// into numbers on their way to the app, and an id of 19 digits loses its last ones. Here the text stays as it came.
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
                // In capitals: where the bridge finds a "content-type" of JSON, it quotes the text once more.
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
