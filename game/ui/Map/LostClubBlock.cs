using Quarry.Engine;

namespace AV.Q4.Client.Core.UI.GlobalMap;

/// <summary>Tells whoever wants to go home from a trip that his club doesn't come along.</summary>
public sealed class LostClubBlock : KeelBehaviour, IMapPanelBlock
{
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    public Task PrepareBlock(LocationType locationType)
    {
        BuildUp();
        Object.SetActive(locationType == LocationType.HOME && gameState.currentLocationId != LocationUtils.HOME_LOCATION_ID
            && gameState.readOnlyEquipment.cells.Any(c => c.item?.IsBreakableWeapon() == true));
        return Task.CompletedTask;
    }
}
