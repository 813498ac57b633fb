namespace Ambervale.AdNetworkSDK;

/// <summary>A pair that is written as a record of its own, since JSON maps know only texts as keys.</summary>
public class SerializedKeyValuePair<TKey, TValue>(TKey key, TValue value)
{
    public TKey key = key;
    public TValue value = value;
}
