using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Combat.Abilities.Entities;

/// <summary>Warns of a strike: with a mark that fills up, and with effects and sounds for its moments.</summary>
public abstract class BaseProgressAbilityView : KeelBehaviour
{
    private const string SFX_BANK = "Dash";
    private const string PREPARE_EVENT = "event:/Abilities/Dash/Prepare";
    private const string START_EVENT = "event:/Abilities/Dash/Start";
    private const string COMPLETE_EVENT = "event:/Abilities/Dash/Complete";

    [Authored] private ParticleSystem? m_prepare;
    [Authored] private ParticleSystem? m_start;
    [Authored] private ParticleSystem? m_complete;

    protected abstract BaseDirectionVisualizer mark { get; }

    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;

    public virtual void Prepare()
    {
        Play(m_prepare, PREPARE_EVENT);
        mark.Show();
        SetProgress(0);
    }

    public virtual void StartView() => Play(m_start, START_EVENT);

    public void SetProgress(float time) => mark.SetProgress(time);

    public void CompleteView()
    {
        Play(m_complete, COMPLETE_EVENT);
        StopView();
    }

    public virtual void StopView() => mark.Hide();

    protected override void OnCreated() => audioSystem.TryLoadBank(SFX_BANK).Forget(this);

    protected override void OnDestroy() => audioSystem?.ReleaseBank(SFX_BANK);

    private void Play(ParticleSystem? effect, string sound)
    {
        effect?.Play();
        audioSystem.PlayOneShot(sound, Transform.Position);
    }
}
