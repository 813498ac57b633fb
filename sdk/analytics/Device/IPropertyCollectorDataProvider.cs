namespace Ambervale.Analytics;

/// <summary>The block of device properties that is sent once, after the installation.</summary>
internal interface IPropertyCollectorDataProvider
{
    string GetPropertyCollectorData();
}

internal sealed class BasePropertyCollectorDataProvider : IPropertyCollectorDataProvider
{
    public string GetPropertyCollectorData() => "Not supported on this platform.";
}
