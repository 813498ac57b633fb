namespace Ambervale.Analytics;

/// <summary>Where the player came from, once that is known.</summary>
internal sealed class AttributionDataProvider
{
    public string? DeviceId { get; set; }

    public Dictionary<string, string?>? Conversion { get; set; }

    /// <summary>The data for an event record; null while something is still missing.</summary>
    public Dictionary<string, object?>? CreateData()
    {
        if (DeviceId == null || Conversion == null) return null;
        var data = new Dictionary<string, object?> { ["device_id"] = DeviceId };
        foreach (var (key, value) in Conversion) data.TryAdd(key, GetTypedValue(key, value));
        return data;
    }

    private static object? GetTypedValue(string key, string? value)
    {
        if (string.IsNullOrEmpty(value)) return null;
        var isFlag = key.StartsWith("is_", StringComparison.Ordinal) || key == "iscache";
        return isFlag && bool.TryParse(value, out var flag) ? flag : value;
    }
}
