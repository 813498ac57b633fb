using System.Numerics;
using AV.Q4.Client.Content;
using AV.Q4.Client.Core.Items;
using AV.Q4.Shared.Configs;
using AV.Q4.Shared.Configs.Items;
using KeelDI;
using Quarry.Engine;

namespace Quarry.App.Probes;

/// <summary>Lays one of everything on the ground, as if enemies had dropped it: the player can take it.</summary>
public sealed class Spill : KeelBehaviour
{
    [Authored] private int m_perRow = 11;
    [Authored] private float m_spacing = 1.6f;

    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;
    [Dependency] private IResourceManager resourceManager { get; set; } = null!;

    protected override void OnStart()
    {
        var place = 0;
        foreach (var item in itemConfigs.GetConfigs().Where(i => i.icon.Length > 0))
        {
            var at = Transform.Position + new Vector3(place % m_perRow - (m_perRow - 1) / 2f, 0, place / m_perRow) * m_spacing;
            var made = resourceManager.Instantiate(item.dropPrefab is { Length: > 0 } own ? own : "DummyDropItem", at, Quaternion.Identity);
            // Dropped by nobody: the player can't take back at once what he dropped himself.
            made?.GetComponent<DroppedItem>()?.Init(null!, item, 1, isReward: false);
            place++;
        }
    }
}
