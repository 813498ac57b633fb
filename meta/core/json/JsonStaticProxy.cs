/*
 * Forwards each call to the one IJsonProxy that SetupJsonProxy stored, so that callers need no
 * instance of their own. What a failure returns or throws is therefore up to that proxy.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Ambervale.Lodestar.Helpers;

/// <summary>The hub's JSON reader and writer for everyone. The start-up sets it up before anything else.</summary>
public static class JsonStaticProxy
{
    /// <summary>
    /// Null until SetupJsonProxy has run, so an earlier call ends in a NullReferenceException. A
    /// second setup replaces the proxy for all later calls.
    /// </summary>
    private static IJsonProxy m_jsonProxy = null!;

    public static void SetupJsonProxy(IJsonProxy proxy) => m_jsonProxy = proxy;

    public static JsonSerializerSettings GetFileJsonSettings() => m_jsonProxy.fileJsonSettings;

    public static JObject? Parse(string? text) => m_jsonProxy.Parse(text);

    public static JToken? TryGetValue(string? text, string key) => m_jsonProxy.TryGetValue(text, key);

    public static string? SerializeObject(object? value, JsonSerializerSettings? settings = null) => m_jsonProxy.SerializeObject(value, settings);

    public static T? DeserializeObject<T>(string text, JsonSerializerSettings? settings = null) => m_jsonProxy.DeserializeObject<T>(text, settings);

    public static T? GetObjectFromJContainer<T>(JToken? node) => m_jsonProxy.GetObjectFromJContainer<T>(node);
}
