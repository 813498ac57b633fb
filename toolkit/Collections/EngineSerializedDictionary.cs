namespace AV.Q4.Client;

/// <summary>
/// A map that scene and asset files hold, one element an entry. Derive a class for each kind, so that fields and files
/// can name it.
/// </summary>
public abstract class EngineSerializedDictionary<TKey, TValue> : Dictionary<TKey, TValue> where TKey : notnull;

public sealed class StringSerializedDictionary : EngineSerializedDictionary<string, string>;
