using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client;

/// <summary>Gives a combatant his steps, his death and, for those who lie in wait, their rising and bursting.</summary>
public sealed class CharacterSoundView : KeelBehaviour
{
    [Authored] private bool m_playWalkSounds = true;
    [Authored(Meaning = "From 0 to 1")] private float m_playDeathSoundChance = 1;

    private BaseCombatCharacter m_combatCharacter = null!;
    private CharacterTrapView? m_characterTrapView;
    private AnimatorEventsProvider? m_characterEventsProvider;
    private Animator? m_animator;
    private bool m_isInitialized;
    private StepCounter m_steps;
    private string m_sfxBundleName = "";
    private string m_soundPrefix = "";

    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;

    protected override void OnCreated() => Initialize().Forget(this);

    protected override void OnUpdate()
    {
        if (!m_playWalkSounds || !m_isInitialized || m_animator == null) return;
        if (m_steps.IsStep(m_animator.GetFloat(AnimatorParameters.FootstepCurve))) PlaySound("Walk");
    }

    protected override void OnDestroy()
    {
        if (m_combatCharacter != null) m_combatCharacter.health.Dead -= OnCharacterDead;
        if (m_characterEventsProvider != null) m_characterEventsProvider.AttackPerformed -= OnAttackPerformed;
        if (m_characterTrapView != null) m_characterTrapView.ResurrectionStarted -= OnResurrectionStarted;
        audioSystem.ReleaseBank(m_sfxBundleName);
    }

    private async Task Initialize()
    {
        m_combatCharacter = GetComponent<BaseCombatCharacter>()!;
        m_characterEventsProvider = GetComponentInChildren<AnimatorEventsProvider>(includeInactive: true);
        m_animator = GetComponentInChildren<Animator>(includeInactive: true);
        if (!m_combatCharacter.isInitialized) await Wait.Until(() => m_combatCharacter.isInitialized, this);
        m_combatCharacter.health.Dead += OnCharacterDead;
        if (m_characterEventsProvider != null) m_characterEventsProvider.AttackPerformed += OnAttackPerformed;
        m_characterTrapView = GetComponent<CharacterTrapView>();
        if (m_characterTrapView != null) m_characterTrapView.ResurrectionStarted += OnResurrectionStarted;
        await LoadSounds();
        m_isInitialized = true;
    }

    private async Task LoadSounds()
    {
        var isPlayer = m_combatCharacter is PlayerCombatCharacter;
        var bank = isPlayer ? "Player" : ((BaseEnemyCombatCharacter)m_combatCharacter).config.soundBank;
        if (string.IsNullOrEmpty(bank)) return;
        await audioSystem.TryLoadBank(bank);
        if (IsDestroyed)
        {
            // The object that would have released the bank is gone already.
            audioSystem.ReleaseBank(bank);
            return;
        }
        m_sfxBundleName = bank;
        m_soundPrefix = isPlayer ? "event:/Player/" : $"event:/Enemies/{bank}/";
    }

    private void OnCharacterDead()
    {
        if (m_characterTrapView?.stateMachineType == EnemyStateMachineType.PASSIVE_EXPLOSION_TRAP) return;
        if (Luck.Looks.NextSingle() <= m_playDeathSoundChance) PlaySound("Death");
    }

    private void OnResurrectionStarted() => PlaySound(
        m_characterTrapView!.stateMachineType is EnemyStateMachineType.ACTIVE_RANGE_TRAP or EnemyStateMachineType.ACTIVE_INTERACTION_TRAP
            ? "Insurrection"
            : "ExplosionStarting");

    private void OnAttackPerformed()
    {
        if (m_combatCharacter.attributes.isActiveTrap) PlaySound("Explosion");
    }

    private void PlaySound(string name)
    {
        if (m_soundPrefix.Length > 0) audioSystem.PlayOneShot(m_soundPrefix + name, Transform.Position);
    }
}
