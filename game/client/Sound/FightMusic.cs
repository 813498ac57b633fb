using Quarry.Engine;
using Quarry.Engine.Sound;

namespace AV.Q4.Client;

/// <summary>Lets drums be heard while somebody is after the player, until a while after the last one.</summary>
public sealed class FightMusic : KeelBehaviour
{
    // The drums begin after a delay, since an enemy that sees the player for a moment only makes no fight.
    private const float BEGIN = 1.5f;
    private const float END = 5;

    [Authored] private SoundEmitter m_hunt = null!;

    /// <summary>When the drums last fitted the fight: on while there is one, off while there is none.</summary>
    private double m_changed;

    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;

    protected override void OnUpdate()
    {
        var isFight = stateMachinesMediator.isPlayerHunted;
        if (isFight == m_hunt.IsPlaying) m_changed = Time.Now;
        else if (Time.Now - m_changed < (isFight ? BEGIN : END)) return;
        else if (isFight) m_hunt.Play();
        else m_hunt.Stop();
    }
}
