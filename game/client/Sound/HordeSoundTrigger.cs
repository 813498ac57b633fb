using AV.Q4.Client.Core.Combat.Horde;

namespace AV.Q4.Client;

/// <summary>Sounds for as long as there is a horde.</summary>
public sealed class HordeSoundTrigger : BaseSoundTrigger
{
    [Dependency] private HordeModeManager hordeManager { get; set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (m_triggerType != SoundTriggerType.ON_LOAD) return;
        hordeManager.HordeDead += StopSound;
        if (hordeManager.isInitialized) OnHordeManagerInitialized();
        else hordeManager.Initialized += OnHordeManagerInitialized;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (hordeManager == null) return;
        hordeManager.Initialized -= OnHordeManagerInitialized;
        hordeManager.HordeDead -= StopSound;
    }

    private void OnHordeManagerInitialized()
    {
        hordeManager.Initialized -= OnHordeManagerInitialized;
        if (hordeManager.hasHordeOnStart) PlaySound();
    }
}
