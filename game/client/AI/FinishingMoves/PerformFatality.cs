using AV.Q4.Client.Core.AI.AIStateMachine;
using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Combat.CombatEvents;
using AV.Q4.Client.Core.Combat.Fatality;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Ends a fight with one move that killer and victim play together, in slowed time.</summary>
public abstract class PerformFatality : IAIState
{
    private const float SAME_TIME_SCALE = 0.001f;

    private FatalitiesStorage m_fatalitiesStorage = null!;
    private FatalityResourceLoader m_resourceLoader = null!;
    private CustomAnimatorEventsView m_customEventsView = null!;
    private CancellationTokenSource m_left = new();
    private AvoidanceQuality m_prevMovementQuality;
    private bool m_isCompleted;
    private bool m_isPlaying;

    protected ICharacterAI m_characterAI { get; private set; } = null!;

    protected ICombatCharacter? m_target { get; private set; }

    protected abstract ICombatCharacter? currentTarget { get; }

    private BaseMovementController m_movementController => m_characterAI.movementController;

    [Dependency] private IGameTimeScaleProvider timeScaleProvider { get; set; } = null!;

    public virtual void Initialize(IAIStateMachine stateMachine)
    {
        m_characterAI = ((ICombatStateMachine)stateMachine).characterAI;
        m_fatalitiesStorage = Find<FatalitiesStorage>();
        m_resourceLoader = Find<FatalityResourceLoader>();
        m_customEventsView = Find<CustomAnimatorEventsView>();
    }

    public void Enter()
    {
        m_left = new CancellationTokenSource();
        (m_isCompleted, m_isPlaying) = (false, false);
        m_target = currentTarget;
        if (m_target is Component) Perform(m_target, m_left.Token).Forget(m_characterAI);
        else OnNoTarget();
    }

    public AIStateType Update() => m_isCompleted ? AIStateType.IDLE : AIStateType.PERFORM_FATALITY;

    public virtual void Exit()
    {
        m_left.Cancel();
        m_characterAI.eventsProvider.FatalityAnimationCompleted -= OnFatalityAnimationCompleted;
        m_customEventsView.FatalityAttackPerformed -= OnFatalityAttackPerformed;
        if (m_target == null) return;
        m_resourceLoader.ReleaseFatality();
        m_characterAI.rootMotionMovementController.SetActive(false);
        m_movementController.SetQuality(m_prevMovementQuality);
        // Once it plays, the victim's own animation ends it.
        if (!m_isPlaying) m_target.fatalities.NotifyFatalityBrokenOff();
    }

    /// <summary>The animation carries the character from here on.</summary>
    protected virtual void TakeControl() { }

    protected virtual void OnNoTarget() => m_isCompleted = true;

    private async Task Perform(ICombatCharacter target, CancellationToken left)
    {
        m_prevMovementQuality = m_movementController.GetQuality();
        m_fatalitiesStorage.GetRandomFatality(target.attributes.characterId, out var config, out var fatality);
        target.fatalities.NotifyFatalityStarted();
        m_characterAI.baseAnimationView.ResetCombat();
        await m_resourceLoader.LoadFatality(target, fatality);
        left.ThrowIfCancellationRequested();

        m_movementController.SetQuality(AvoidanceQuality.None);
        m_characterAI.rootMotionMovementController.SetActive(true);
        TakeControl();
        ModifyTime(config, left).Forget(m_characterAI);
        await Task.WhenAll(TurnTo(m_characterAI.character, target, fatality), TurnTo(target, m_characterAI.character, fatality));
        left.ThrowIfCancellationRequested();

        m_characterAI.eventsProvider.FatalityAnimationCompleted += OnFatalityAnimationCompleted;
        m_customEventsView.FatalityAttackPerformed += OnFatalityAttackPerformed;
        m_isPlaying = true;
        m_characterAI.baseAnimationView.animator.PlayPerformFatality();
        ((Component)target).GetComponentInChildren<BaseAnimationView>(includeInactive: true)!.animator.PlayReceiveFatality();
        await MoveToStartPoint(target, fatality);
    }

    private static Task TurnTo(ICombatCharacter character, ICombatCharacter other, Fatality fatality) =>
        ((Component)character).Transform.RotateTo(Rotations.Look(character.pos.GetFlatDirectionTo(other.pos)), fatality.rotationDuration);

    private async Task MoveToStartPoint(ICombatCharacter target, Fatality fatality)
    {
        if (fatality.startDistance <= 0) return;
        var from = m_characterAI.character.pos;
        var to = target.pos + (from - target.pos).Normalized() * fatality.startDistance;
        await m_movementController.MoveFromTo(from, to, fatality.placementDuration);
    }

    private async Task ModifyTime(IFatalityConfig config, CancellationToken left)
    {
        if (MathF.Abs(config.timeScale - 1) < SAME_TIME_SCALE) return;
        await timeScaleProvider.ScaleIn(config.timeScale, config.inTimeScaleDuration);
        // Whoever breaks off the move gets normal time back.
        var end = Time.Now + config.delayTimeScaleDuration;
        await Wait.Until(() => Time.Now >= end || left.IsCancellationRequested);
        await timeScaleProvider.ScaleOut(config.timeScale, config.outTimeScaleDuration);
    }

    private void OnFatalityAttackPerformed() => m_characterAI.character.attack.TryPerformAttack(m_target!);

    private void OnFatalityAnimationCompleted() => m_isCompleted = true;

    private T Find<T>() where T : class => ((Component)m_characterAI).GetComponentInChildren<T>(includeInactive: true)!;
}
