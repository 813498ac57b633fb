using AV.Q4.Client.Core.Triggers;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Cutscene;

/// <summary>What a scene waits for before it plays.</summary>
public abstract class BaseCondition : IAuthoredRecord
{
    public virtual void Init() { }

    public abstract bool IsMet();

    public virtual void Dispose() { }
}

/// <summary>Somebody has to say so.</summary>
public sealed class ManualCondition : BaseCondition
{
    [Authored] private bool m_isMet;

    public void SetMet(bool isMet) => m_isMet = isMet;

    public override bool IsMet() => m_isMet;
}

/// <summary>The loading screen is gone.</summary>
public sealed class SceneStartCondition : BaseCondition
{
    private IFaderWithProgressBar? m_loadingFader;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    public override void Init() => m_loadingFader = windowManager.FindWindow<IFaderWithProgressBar>();

    public override bool IsMet() => m_loadingFader is { state: WindowState.Closed };
}

/// <summary>
/// Nobody strikes at the player: a film would take the view from him, and his enemies out of their blows. Whoever comes from farther away may
/// be the one whom the film shows.
/// </summary>
public sealed class NoCombatCondition : BaseCondition
{
    /// <summary>From as far as this anybody shoots, leaps or charges, but for the greatest.</summary>
    private const float NEAR = 9;

    [Dependency] private IEnemyFinder enemyFinder { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter player { get; set; } = null!;

    public override bool IsMet() => enemyFinder.GetCombatOpponentsCount(player, NEAR) == 0;
}

/// <summary>
/// The enemy whom the film shows still stands where its camera looks. Once that enemy runs after the player, or lies dead, the film would
/// show an empty place.
/// </summary>
public sealed class EnemyInPlaceCondition : BaseCondition
{
    private const float WITHIN = 4;

    [Authored] private Transform? m_place;

    [Dependency] private ICombat combat { get; set; } = null!;

    public override bool IsMet() => m_place is { } place && combat.characters.Any(c =>
        c.IsAlive() && c.IsFightingEnemy() && c.pos.GetFlatDirectionTo(place.Position).LengthSquared() < WITHIN * WITHIN);
}

/// <summary>The player stands in a zone.</summary>
public sealed class TriggerCondition : BaseCondition
{
    [Authored] private BaseTrigger? m_trigger;

    private bool m_isMet;

    [Dependency] private IPlayerView playerView { get; set; } = null!;

    public override void Init()
    {
        m_trigger?.TriggerEnter += OnEnter;
        m_trigger?.TriggerExit += OnExit;
    }

    /// <summary>A trigger that works only once is off by then, and doesn't notice that the player leaves.</summary>
    public override bool IsMet() => m_isMet && m_trigger!.IsInside(playerView.pos);

    public override void Dispose()
    {
        m_trigger?.TriggerEnter -= OnEnter;
        m_trigger?.TriggerExit -= OnExit;
    }

    private void OnEnter() => m_isMet = true;

    private void OnExit() => m_isMet = false;
}
