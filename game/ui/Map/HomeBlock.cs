using Quarry.Engine;

namespace AV.Q4.Client.Core.UI.GlobalMap;

/// <summary>Shown for home alone, where nothing waits.</summary>
public sealed class HomeBlock : KeelBehaviour, IMapPanelBlock
{
    public Task PrepareBlock(LocationType locationType)
    {
        Object.SetActive(locationType == LocationType.HOME);
        return Task.CompletedTask;
    }
}
