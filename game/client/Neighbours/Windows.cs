using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Traveling;

namespace AV.Q4.Client;

/// <summary>A choice between a few places.</summary>
[StandIn]
public sealed class CustomizableChangeLocationPanel : TweenedWindow
{
    public Task OpenAsync(IReadOnlyList<LocationWithStartPos> locations) => OpenAsync();
}
