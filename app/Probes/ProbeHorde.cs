using System.Numerics;
using AV.Q4.Client.Core;
using AV.Q4.Client.Core.Combat.Horde;
using AV.Q4.Client.Signals;
using AV.Q4.Shared;
using AV.Q4.Shared.Configs;
using AV.Q4.Shared.Configs.Locations;
using AV.Q4.Shared.Utilities;
using KeelDI;
using Quarry.Engine;

namespace Quarry.App.Probes;

/// <summary>
/// Lets a probe scene pass for the quarry gate, and groups of its horde come
/// from here, one behind the other. The key H fells them all.
/// </summary>
public sealed class ProbeHorde : KeelBehaviour
{
    private const float Gap = 14;

    [Authored(Meaning = "Their numbers in the gate's layout; one can come more than once")]
    public List<int> Groups { get; set; } = [];

    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private ISignalSender signalSender { get; set; } = null!;
    [Dependency] private IConfigStorage<LocationConfig> locations { get; set; } = null!;
    [Dependency] private HordeModeManager hordeModeManager { get; set; } = null!;

    protected override void OnStart()
    {
        var place = locations.GetConfig(LocationUtils.HORDE_LOCATION_ID)!;
        serverApi.SetLastVisitedLocation(place.regionId, place.serverId);
        var template = Assets.Load<SceneObject>("World/HordeGroup")!;
        for (var i = 0; i < Groups.Count; i++)
        {
            var group = Groups[i];
            template.Clone(Transform.Position + new Vector3(0, 0, i * Gap), Quaternion.Identity, null,
                made => made.GetComponent<SynchronizableObjectId>()!.SetServerId(group));
        }
        var state = serverApi.gameState.GetReadOnlyLocationState()!;
        foreach (var part in Scenes.FindAll<SynchronizableObjectId>()) part.RestoreStateFrom(state);
        signalSender.Fire(new LocationInitialized(place));
        // Here they come whether somebody sits at the gun or not.
        hordeModeManager.NotifyGunTaken();
    }

    protected override void OnUpdate()
    {
        if (!Input.WentDown(Key.H)) return;
        foreach (var unit in Scenes.FindAll<HordeCharacter>()) unit.SetDamage(unit.health);
    }
}
