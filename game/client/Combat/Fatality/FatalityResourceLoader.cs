using AV.Q4.Client.Content;
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Combat.CombatEvents;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Fatality;

/// <summary>Loads a character's finishing moves, and dresses killer and victim for the one that begins.</summary>
public abstract class FatalityResourceLoader : KeelBehaviour
{
    private const string USE_FATALITY_ANIMATOR_PATH = "Combat Full Body Layer.Fatality.Use Fatality";
    private const string SOURCE_CLIP = "UseFatality";
    private const string TARGET_CLIP = "ReceiveFatality";

    private Fatality? m_activeFatality;
    private CustomAnimatorEvents? m_events;
    private FatalitiesStorage? m_fatalitiesStorage;
    private int m_loadedList;

    protected abstract BaseAnimationView? m_animationView { get; }

    [Dependency] private IResourceManager resourceManager { get; set; } = null!;
    [Dependency] private IAnimationSwitcher animationSwitcher { get; set; } = null!;
    [Dependency] private IBuilder<FxPackage> fxPackagesBuilder { get; set; } = null!;

    public async Task LoadFatality(ICombatCharacter victim, Fatality fatality)
    {
        m_activeFatality = fatality;
        m_events?.RegisterEvents(USE_FATALITY_ANIMATOR_PATH, fatality.events);
        var victimView = ((Component)victim).GetComponentInChildren<BaseAnimationView>(includeInactive: true)!;
        var victimClip = fatality.targetAnimationAddresses[victim.attributes.characterId];
        await Task.WhenAll(
            animationSwitcher.SwitchAnimationClip(m_animationView!, SOURCE_CLIP, fatality.sourceAnimationAddress),
            animationSwitcher.SwitchAnimationClip(victimView, TARGET_CLIP, victimClip),
            Task.WhenAll(GetEffects(fatality).Select(p => fxPackagesBuilder.BuildUp(p).LoadResources())));
    }

    /// <summary>The victim keeps its clip: it lies as that left it.</summary>
    public void ReleaseFatality()
    {
        if (m_activeFatality != null)
        {
            m_events?.UnregisterEvents(m_activeFatality.events);
            foreach (var package in GetEffects(m_activeFatality)) package.UnloadResources();
        }
        animationSwitcher.ReleaseClip(m_animationView!, SOURCE_CLIP);
    }

    protected override void OnCreated()
    {
        m_events = GetComponentInChildren<CustomAnimatorEvents>(includeInactive: true);
        m_fatalitiesStorage = GetComponentInChildren<FatalitiesStorage>(includeInactive: true);
        this.CheckNotNull(m_events);
        this.CheckNotNull(m_fatalitiesStorage);
    }

    protected override void OnDestroy() => ReleaseMoves();

    protected async Task LoadMoves(IEnumerable<IFatalityConfig> configs)
    {
        ReleaseMoves();
        var list = m_loadedList;
        foreach (var config in configs)
        {
            if (await resourceManager.Load<FatalityAddressPackage>(config.address) is not { } package) continue;
            if (list == m_loadedList && m_fatalitiesStorage.IsAlive())
            {
                package.PrepareEvents();
                m_fatalitiesStorage.AddEntry(config, package);
                continue;
            }
            // Another weapon was taken, or its owner is gone.
            resourceManager.Release(package);
            return;
        }
    }

    private static IEnumerable<FxPackage> GetEffects(Fatality fatality) => fatality.events.SelectMany(e => e.fxPackages).Distinct();

    private void ReleaseMoves()
    {
        m_loadedList++;
        if (m_fatalitiesStorage == null) return;
        foreach (var package in m_fatalitiesStorage.packages) resourceManager.Release(package);
        m_fatalitiesStorage.ClearEntries();
    }
}
