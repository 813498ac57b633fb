/*
 * Each time it is enabled, it looks up the config of the current location and starts loading its
 * global map icon without waiting for it; a location without a config leaves the picture as it is.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core.UI;

/// <summary>The little model of the place where the player is.</summary>
public sealed class PlacePicture : KeelBehaviour
{
    [Authored] private AsyncImage m_picture = null!;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;

    protected override void OnEnable()
    {
        BuildUp();
        if (locationConfigs.GetConfig(gameState.currentLocationId) is { } place) m_picture.SetSpriteAsync(place.globalMapIcon).Forget(this);
    }
}
