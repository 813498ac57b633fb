using Quarry.Engine;
using Quarry.Engine.Sound;

namespace AV.Q4.Client;

/// <summary>Lets drums be heard while somebody is after the player, until a while after the last one.</summary>
public sealed class FightMusic : KeelBehaviour
{
    // The drums begin after a delay, since an enemy that sees the player for a moment only makes no fight.
    private const float BEGIN = 1.5f;
    private const float END = 5;

    // Looking for opponents is too dear for every frame, and nobody hears a quarter of a second.
    private const float PAUSE = 0.25f;

    [Authored] private SoundEmitter m_hunt = null!;

    /// <summary>When the drums last fitted the fight: on while there is one, off while there is none.</summary>
    private double m_changed;
    private double m_nextLook;

    [Dependency] private IEnemyFinder enemyFinder { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter playerCombatCharacter { get; set; } = null!;

    protected override void OnUpdate()
    {
        if (Time.Now < m_nextLook) return;
        m_nextLook = Time.Now + PAUSE;
        var isFight = enemyFinder.GetCombatOpponentsCount(playerCombatCharacter) > 0;
        if (isFight == m_hunt.IsPlaying) m_changed = Time.Now;
        else if (Time.Now - m_changed < (isFight ? BEGIN : END)) return;
        else if (isFight) m_hunt.Play();
        else m_hunt.Stop();
    }
}
