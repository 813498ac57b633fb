using Quarry.Engine;
using Quarry.Engine.Sound;

namespace AV.Q4.Client;

/// <summary>Lets an enemy be heard before he strikes: muttering while he has nobody to go for, and once when he notices somebody.</summary>
public sealed class EnemyVoice : KeelBehaviour
{
    /// <summary>Least seconds between two cries of an enemy that sees the player, since it often loses sight of him for a moment.</summary>
    private const float NOTICE_PAUSE = 8;

    [Authored] private AuthoredEvents m_onNoticed = new();
    [Authored(Meaning = "When he has lost him, or his life")] private AuthoredEvents m_onCalmed = new();

    private BaseEnemyCombatCharacter? m_character;
    private SoundInstance m_muttering = SoundInstance.None;
    private SoundRef m_rest;
    private SoundRef m_notice;
    private bool m_hasTarget;
    private double m_lastNotice = double.NegativeInfinity;

    protected override void OnCreated() => m_character = GetComponent<BaseEnemyCombatCharacter>();

    protected override void OnUpdate()
    {
        if (m_character is not { isInitialized: true } character) return;
        var isAwake = !character.health.isDead && !character.attributes.isActiveTrap;
        var hasTarget = isAwake && character.combatTarget != null;
        if (hasTarget != m_hasTarget) OnTargetChanged(hasTarget);
        if (isAwake && !hasTarget) Mutter();
        else m_muttering.Stop();
    }

    protected override void OnDisable() => m_muttering.Stop();

    private void OnTargetChanged(bool hasTarget)
    {
        m_hasTarget = hasTarget;
        (hasTarget ? m_onNoticed : m_onCalmed).Invoke();
        if (!hasTarget || Time.Now - m_lastNotice < NOTICE_PAUSE) return;
        m_lastNotice = Time.Now;
        FindSounds();
        if (SoundEvents.Has(m_notice)) SoundEvents.Play(m_notice, Transform.Position);
    }

    private void Mutter()
    {
        if (m_muttering.IsOver)
        {
            FindSounds();
            if (!SoundEvents.Has(m_rest)) return;
            m_muttering = SoundEvents.Play(m_rest, Transform.Position);
        }
        m_muttering.Position = Transform.Position;
    }

    private void FindSounds()
    {
        if (!m_rest.IsEmpty) return;
        var path = $"event:/Enemies/{m_character!.config.soundBank}/";
        (m_rest, m_notice) = (new SoundRef(path + "Rest"), new SoundRef(path + "Notice"));
    }
}
