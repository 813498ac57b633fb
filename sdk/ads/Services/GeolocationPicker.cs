using System.Collections;
using Ambervale.AdNetworkSDK.Rest;

namespace Ambervale.AdNetworkSDK;

/// <summary>Would find out where the device is. The game has no business knowing, so requests go without a position.</summary>
public static class GeolocationPicker
{
    public static IEnumerator PickGeolocationCoroutine(Action<Geo> success, Action<string> error)
    {
        error("no access");
        yield break;
    }
}
