using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Sound;
using Quarry.Engine.Ui;

namespace AV.Q4.Client;

/// <summary>Gives the button on its object a sound of its own in place of the usual one.</summary>
public sealed class SoundButton : KeelBehaviour
{
    [Authored] private SoundRef m_soundEvent;

    private Button? m_button;

    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;

    protected override void OnCreated()
    {
        m_button = GetComponent<Button>();
        if (m_button == null) return;
        m_button.Sound = default;
        m_button.Clicked.Add(PlaySound);
    }

    protected override void OnDestroy() => m_button?.Clicked.Remove(PlaySound);

    private void PlaySound() => audioSystem.PlayOneShot(m_soundEvent, Vector3.Zero);
}
