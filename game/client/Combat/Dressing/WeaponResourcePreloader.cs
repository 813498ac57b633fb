/*
 * Caches weapon prefabs by address, and the animator controller, animator settings and combat
 * events by weapon type. Changes of the two weapon slots start loads in the background;
 * PreloadResourcesFor and InstantiateAsync use the same entries and load on demand what is
 * missing. The entries hold tasks rather than finished objects, so callers who arrive during a
 * load share it. When the equipment raises StateUpdated, ReleaseUnused drops what neither slot
 * needs, but keeps the resources for bare hands.
 */
using AV.Q4.Client.Content;
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Combat.CombatEvents;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Dressing;

/// <summary>Keeps what the weapons in both slots need at hand, so that changing them never waits.</summary>
public interface IWeaponResourcePreloader
{
    /// <summary>Null if nothing is configured for this type of weapon.</summary>
    Task<WeaponResources?> PreloadResourcesFor(WeaponType weaponType);

    /// <summary>
    /// Fails with an InvalidOperationException, rather than returning null, when no template comes
    /// from the address.
    /// </summary>
    Task<SceneObject> InstantiateAsync(string address, Transform parent);
}

public sealed class WeaponResourcePreloader : KeelBehaviour, IWeaponResourcePreloader
{
    private static readonly ILog m_log = new Log<WeaponResourcePreloader>();

    [Authored] private List<WeaponResourcesAddresses> m_weaponResources = [];

    private readonly List<WeaponResources> m_preloadedResources = [];
    private readonly List<(string Name, Task<SceneObject?> Loading)> m_preloadedPrefabs = [];

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IResourceManager resourceManager { get; set; } = null!;

    /// <summary>
    /// Worked out anew on each use. OfType drops empty slots, so there are between zero and two
    /// items.
    /// </summary>
    private IEnumerable<WeaponItem> equipped =>
        new[] { gameState.readOnlyEquipment.primary, gameState.readOnlyEquipment.secondary }.OfType<WeaponItem>();

    public async Task<WeaponResources?> PreloadResourcesFor(WeaponType weaponType)
    {
        var resources = m_preloadedResources.Find(r => r.weaponType == weaponType);
        if (resources == null)
        {
            if (m_weaponResources.Find(r => r.weaponType == weaponType) is not { } addresses)
            {
                m_log.Error($"Can't find addresses for weapon type {weaponType}");
                return null;
            }
            resources = new WeaponResources(
                weaponType, resourceManager.Load<ControllerAsset>(addresses.animatorAddress),
                resourceManager.Load<AnimatorSettings>(addresses.animatorSettingsAddress),
                resourceManager.Load<CombatEventPackage>(addresses.combatEventsAddress));
            // Added before anything is awaited, so that a second call for this type finds the
            // entry and waits for the same three tasks instead of loading again.
            m_preloadedResources.Add(resources);
        }
        // An entry found in the list is awaited as well, since it may still be loading for
        // somebody else.
        await resources.AwaitAll();
        return resources;
    }

    public async Task<SceneObject> InstantiateAsync(string address, Transform parent) =>
        await PreloadPrefab(address) is { } template
            ? template.Clone(parent)
            : throw new InvalidOperationException($"There is no weapon at \"{address}\"");

    protected override void OnCreated()
    {
        var equipment = gameState.readOnlyEquipment;
        equipment.PrimaryWeaponChanged += OnPrimaryWeaponChanged;
        equipment.SecondaryWeaponChanged += OnSecondaryWeaponChanged;
        equipment.StateUpdated += ReleaseUnused;
        // Bare hands are what an emptied slot falls back to, so their resources are loaded without
        // waiting for a weapon change.
        PreloadResourcesFor(WeaponType.FIST).Forget(this);
    }

    protected override void OnDestroy()
    {
        if (gameState?.readOnlyEquipment is not { } equipment) return;
        equipment.PrimaryWeaponChanged -= OnPrimaryWeaponChanged;
        equipment.SecondaryWeaponChanged -= OnSecondaryWeaponChanged;
        equipment.StateUpdated -= ReleaseUnused;
    }

    private Task<SceneObject?> PreloadPrefab(string address)
    {
        // If no address matches, Find gives the default tuple, whose Loading is null although its
        // type doesn't say so. That null marks an address not asked for yet.
        var known = m_preloadedPrefabs.Find(p => p.Name == address).Loading;
        if (known != null) return known;
        var loading = resourceManager.LoadTemplateAsync(address);
        m_preloadedPrefabs.Add((address, loading));
        return loading;
    }

    private void OnPrimaryWeaponChanged() => Preload(gameState.readOnlyEquipment.primary).Forget(this);

    private void OnSecondaryWeaponChanged() => Preload(gameState.readOnlyEquipment.secondary).Forget(this);

    private async Task Preload(WeaponItem? weapon)
    {
        if (weapon == null) return;
        await PreloadPrefab(weapon.config.prefab);
        await PreloadResourcesFor(weapon.itemConfig.GetWeaponType());
    }

    private void ReleaseUnused()
    {
        // ToList takes a copy first, since removing from a list while it is being enumerated
        // throws. With prefab A in one slot and B in the other, an entry for C goes; if both slots
        // hold A, its entry stays until neither does.
        foreach (var prefab in m_preloadedPrefabs.Where(p => !equipped.Any(w => w.config.prefab == p.Name)).ToList())
        {
            // Taken off the list before the unloading starts, so that a later request begins a new
            // load instead of getting a template that is about to go.
            m_preloadedPrefabs.Remove(prefab);
            Unload(prefab.Loading).Forget(this);
        }
        // Compared by type, not by weapon: exchanging one weapon for another of the same type
        // keeps the loaded resources.
        var types = equipped.Select(w => w.itemConfig.GetWeaponType()).Append(WeaponType.FIST).ToList();
        foreach (var resources in m_preloadedResources.Where(r => !types.Contains(r.weaponType)).ToList())
        {
            m_preloadedResources.Remove(resources);
            m_log.Info($"Releasing resources for {resources.weaponType}");
            Release(resources).Forget(this);
        }
    }

    // A template that is still loading is released as soon as it has arrived.
    private async Task Unload(Task<SceneObject?> loading)
    {
        if (await loading is { } template) resourceManager.UnloadTemplate(template);
    }

    /// <summary>
    /// Waits for all three loads, so that none arrives after its turn to be released. Those that
    /// turned out null are skipped.
    /// </summary>
    private async Task Release(WeaponResources resources)
    {
        await resources.AwaitAll();
        if (resources.animatorController is { } controller) resourceManager.Release(controller);
        if (resources.animatorSettings is { } settings) resourceManager.Release(settings);
        if (resources.combatEvents is { } events) resourceManager.Release(events);
    }
}

/// <summary>Where the movements of one type of weapon are found.</summary>
public sealed class WeaponResourcesAddresses : IAuthoredRecord
{
    [Authored] public WeaponType weaponType { get; private set; }
    [Authored] public string animatorAddress { get; private set; } = "";
    [Authored] public string animatorSettingsAddress { get; private set; } = "";
    [Authored] public string combatEventsAddress { get; private set; } = "";
}

/// <summary>How one type of weapon is held and used.</summary>
public sealed class WeaponResources(
    WeaponType weaponType, Task<ControllerAsset?> controller, Task<AnimatorSettings?> settings, Task<CombatEventPackage?> events)
{
    public WeaponType weaponType { get; } = weaponType;

    public ControllerAsset? animatorController => Get(controller);

    public AnimatorSettings? animatorSettings => Get(settings);

    public CombatEventPackage? combatEvents => Get(events);

    /// <summary>
    /// Ends only when all three loads have ended, and fails if any of them failed.
    /// </summary>
    public Task AwaitAll() => Task.WhenAll(controller, settings, events);

    /// <summary>
    /// Reading Result of an unfinished task would block, and of a failed one would throw, so both
    /// give null here. Null alone thus doesn't tell "not yet" from "not found"; await AwaitAll
    /// before reading the properties.
    /// </summary>
    private static T? Get<T>(Task<T?> loading) where T : class => loading.IsCompletedSuccessfully ? loading.Result : null;
}
