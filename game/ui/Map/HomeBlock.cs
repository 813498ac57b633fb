using Quarry.Engine;

namespace AV.Q4.Client.Core.UI.GlobalMap;

/// <summary>Only home has it.</summary>
public sealed class HomeBlock : Component, IMapPanelBlock
{
    public Task PrepareBlock(LocationType locationType)
    {
        Object.SetActive(locationType == LocationType.HOME);
        return Task.CompletedTask;
    }
}
