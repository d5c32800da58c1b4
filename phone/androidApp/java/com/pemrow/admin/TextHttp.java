package com.pemrow.admin;

import android.text.TextUtils;
import com.getcapacitor.JSObject;
import com.getcapacitor.JSValue;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import com.getcapacitor.plugin.util.CapacitorHttpUrlConnection;
import com.getcapacitor.plugin.util.HttpRequestHandler;
import java.io.InputStream;
import java.net.URL;
import java.util.List;
import java.util.Locale;
import java.util.Map;
import java.util.concurrent.ExecutorService;
import java.util.concurrent.Executors;

/**
 * Sends POST, PUT and DELETE requests and returns the response as text. Replaces Capacitor's plug-in of the same name, which
 * parses JSON responses, so that ids of 19 digits lose their last digits.
 */
@CapacitorPlugin(name = "CapacitorHttp")
public class TextHttp extends Plugin {

    private final ExecutorService requests = Executors.newCachedThreadPool();

    @PluginMethod
    public void request(PluginCall call) {
        requests.execute(() -> {
            try {
                call.resolve(send(call));
            } catch (Exception failure) {
                call.reject(failure.getLocalizedMessage(), failure.getClass().getSimpleName(), failure);
            }
        });
    }

    private static JSObject send(PluginCall call) throws Exception {
        CapacitorHttpUrlConnection connection = new HttpRequestHandler.HttpURLConnectionBuilder()
            .setUrl(new URL(call.getString("url")))
            .setMethod(call.getString("method", "GET"))
            .setHeaders(call.getObject("headers"))
            .openConnection()
            .build();
        JSValue body = new JSValue(call, "data");
        if (body.getValue() != null) {
            connection.setDoOutput(true);
            connection.setRequestBody(call, body, call.getString("dataType"));
        }

        JSObject answer = new JSObject();
        answer.put("status", connection.getResponseCode());
        answer.put("url", connection.getURL().toString());
        answer.put("headers", headersOf(connection));
        InputStream text = connection.getErrorStream();
        answer.put("data", HttpRequestHandler.readStreamAsString(text == null ? connection.getInputStream() : text));
        connection.disconnect();
        return answer;
    }

    /** Writes header names in capitals. If the bridge finds a "content-type" of JSON, it encodes the text a second time. */
    private static JSObject headersOf(CapacitorHttpUrlConnection connection) {
        JSObject headers = new JSObject();
        for (Map.Entry<String, List<String>> header : connection.getHeaderFields().entrySet()) {
            // The status line is a header without a name.
            if (header.getKey() != null) {
                headers.put(header.getKey().toUpperCase(Locale.ROOT), TextUtils.join(", ", header.getValue()));
            }
        }
        return headers;
    }
}
