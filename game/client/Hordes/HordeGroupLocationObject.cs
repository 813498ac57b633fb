/*
 * Spawns a group of horde units from the location state and reveals them later. RestoreStateFrom
 * stores the group and starts InstantiateGroups, which waits for the loader, makes the units
 * hidden and then enables them, waits for the gun or leaves them to a caller of EnableGroup.
 * Finished units gather in m_preparedInstances, which Enable reads and OnDestroy empties. As
 * instantiation is asynchronous, the object can be destroyed while units are being made, so its
 * liveness is checked again after the awaits.
 */
using System.Collections;
using System.Numerics;
using AV.Q4.Client.Content;
using AV.Q4.Client.Core.Animation.Instances.Utils;
using AV.Q4.Client.Core.Combat.Horde;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Animation.Instances.Groups;

/// <summary>A rectangle of ground in which a part of the horde appears, as many as the game state says are left.</summary>
public sealed class HordeGroupLocationObject : KeelBehaviour, IRuntimeLocationObject
{
    private const float GROUND_RADIUS = 10;

    private static readonly ILog m_log = new Log<HordeGroupLocationObject>();

    /// <summary>How many looks a kind of unit has, by its number; the same for the whole run.</summary>
    private static readonly Dictionary<int, int> m_instanceTextureTilesCount = [];

    private readonly List<HordeCharacter> m_preparedInstances = [];
    private IReadOnlyHordeGroup m_hordeGroup = null!;
    private Vector2 m_minSize;
    private Vector2 m_maxSize;

    /// <summary>All of them exist, but still wait unseen.</summary>
    public event Action<List<HordeCharacter>>? HordeSpawned;

    /// <summary>They come.</summary>
    public event Action? HordeEnabled;

    [Dependency] private BakedAnimLoader instanceLoader { get; set; } = null!;
    [Dependency] private BakedAnimSystem instanceSystem { get; set; } = null!;
    [Dependency] private IConfigStorage<HordeCharacterConfig> hordeStorage { get; set; } = null!;
    [Dependency] private IResourceManager resourceManager { get; set; } = null!;
    [Dependency] private HordeModeManager hordeModeManager { get; set; } = null!;

    public void RestoreStateFrom(int serverId, IReadOnlyLocationState state)
    {
        if (!state.TryGetHordeGroup(serverId, out var group))
        {
            m_log.Error($"Can't find Location Horde Group state #{serverId}", this);
            return;
        }
        m_hordeGroup = group!;
        // Zero over all kinds means that nobody is left, so the object removes itself.
        if (m_hordeGroup.hordeStates.Sum(s => s.instancesCount) == 0) Object.Destroy();
        else InstantiateGroups().Forget(this);
    }

    public void EnableGroup() => this.StartRoutine(Enable());

    protected override void OnDestroy()
    {
        hordeModeManager?.GunTaken -= OnGunTaken;
        foreach (var unit in m_preparedInstances) unit.Destroy();
        // A group that has no units must not take those of others away.
        if (m_preparedInstances.Count > 0)
        {
            instanceSystem.Clear();
            instanceLoader.Clear();
        }
        m_preparedInstances.Clear();
    }

    private async Task InstantiateGroups()
    {
        await Wait.Until(() => instanceLoader.isInitialized, this);
        SetSize();
        // Kinds are made side by side, the units of one kind one after another. If a prefab yields
        // no unit, the exception ends the method here: the group isn't enabled and HordeSpawned
        // isn't raised.
        await Task.WhenAll(m_hordeGroup.hordeStates.Select(InstantiateHorde).ToList());
        // Subscribing to GunTaken after OnDestroy has run would leave behind a handler that nobody
        // removes.
        if (!this.IsAlive()) return;
        // If the gun was taken while the units were being made, its event has passed, so the group
        // starts at once instead of waiting for it.
        var waitsForGun = m_hordeGroup.activationType == HordeActivationType.ON_SHOOTING_MODE && !hordeModeManager.isGunTaken;
        if (waitsForGun) hordeModeManager.GunTaken += OnGunTaken;
        else if (m_hordeGroup.activationType != HordeActivationType.DISABLED) EnableGroup();
        HordeSpawned?.Invoke(m_preparedInstances);
    }

    private void OnGunTaken()
    {
        // Removed first so that taking the gun again doesn't start Enable a second time.
        hordeModeManager.GunTaken -= OnGunTaken;
        EnableGroup();
    }

    private void SetSize()
    {
        // The rectangle is centred on the object: width 10 and length 6 give corners (-5, -3) and
        // (5, 3), the second number running along local Z.
        m_maxSize = new Vector2(m_hordeGroup.width, m_hordeGroup.length) / 2;
        m_minSize = -m_maxSize;
    }

    private async Task InstantiateHorde(HordeState state)
    {
        var config = hordeStorage.GetConfig(state.configId)!;
        // Its clips are missing or damaged, which is logged already.
        if (instanceLoader.GetAnimationInfo(NameHash.Of(config.animationTexture)) is not { } animations) return;
        for (var i = 0; i < state.instancesCount && this.IsAlive(); i++) await InstantiateUnit(i, animations, config);
    }

    private async Task InstantiateUnit(int index, InstanceAnimationInfo animations, HordeCharacterConfig config)
    {
        var wanted = Transform.TransformPoint(new Vector3(Between(m_minSize.X, m_maxSize.X), 0, Between(m_minSize.Y, m_maxSize.Y)));
        var rotation = Rotations.Yaw(Between(0, 360));
        Navigation.Sample(wanted, GROUND_RADIUS, out var place);
        var made = await resourceManager.InstantiateAsync(config.prefab, place, rotation)
            ?? throw new InvalidOperationException($"There is no unit at \"{config.prefab}\"");
        made.SetActive(false);
        // OnDestroy has already been through the list and couldn't know this unit, so it must be
        // removed here.
        if (!this.IsAlive())
        {
            made.Destroy();
            return;
        }
        made.Transform.SetParent(Transform);
        made.Name = $"{index}_{made.Name}";
        var unit = made.GetComponent<HordeCharacter>()!;
        unit.Init(config.health);
        // The first unit of a kind is measured, and later ones, in other groups too, reuse its
        // count.
        if (!m_instanceTextureTilesCount.TryGetValue(config.serverId, out var tiles))
        {
            m_instanceTextureTilesCount[config.serverId] = tiles = MaterialUtility.GetTilesCount(made);
        }
        unit.animInstance.textureTileIndex = Luck.Looks.Next(tiles);
        instanceSystem.AddInstance(unit.animInstance, animations);
        m_preparedInstances.Add(unit);
    }

    private IEnumerator Enable()
    {
        yield return m_hordeGroup.startDelay;
        foreach (var unit in m_preparedInstances)
        {
            unit.Object.SetActive(true);
            unit.animInstance.isVisible = instanceSystem.IsVisible(unit.animInstance);
        }
        // Raised after the delay and once the prepared units are active, so listeners such as
        // HordeGroupAnimation start together with them.
        HordeEnabled?.Invoke();
    }

    private static float Between(float min, float max) => Scalars.Lerp(min, max, Luck.Fate.NextSingle());
}
