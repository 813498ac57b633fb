/*
 * Keeps the barrel's steam and its hiss in step with the OverheatController on the same object,
 * which is asked anew in each frame. The two flags remember the answers of the frame before, so
 * sound and particles react only to changes.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Sound;

namespace AV.Q4.Client.Core.Combat;

/// <summary>The barrel steams while it is too hot to fire, and while the player cools it.</summary>
public sealed class StaticWeaponSteam : KeelBehaviour
{
    [Authored] private ParticleSystem m_steam = null!;
    [Authored(Meaning = "When he begins to cool it")] private SoundRef m_hissSoundEvent;

    private OverheatController m_overheatController = null!;
    private bool m_isSteaming;
    private bool m_isHelped;

    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;

    protected override void OnCreated()
    {
        m_overheatController = GetComponent<OverheatController>()!;
    }

    protected override void OnUpdate()
    {
        var isHelped = m_overheatController.isHelpedToCool;
        // m_isHelped still holds the last frame's answer here, so a cooling that lasts many frames
        // hisses once, at its start.
        if (isHelped && !m_isHelped) audioSystem.PlayOneShot(m_hissSoundEvent, m_steam.Transform.Position);
        m_isHelped = isHelped;
        var isSteaming = isHelped || m_overheatController.isOverheated;
        // A barrel that is overheated and then also cooled stays steaming, so the particles are
        // not started a second time.
        if (isSteaming == m_isSteaming) return;
        m_isSteaming = isSteaming;
        if (isSteaming) m_steam.Play();
        else m_steam.Stop();
    }
}
