using AV.Q4.Client.Core.Combat.Horde;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>Keeps something away for as long as the place has a horde, and takes away what belongs to the horde when it is dead.</summary>
public sealed class ShownAfterHorde : KeelBehaviour
{
    [Authored] private SceneObject m_shown = null!;
    [Authored(Meaning = "What goes with the horde; may be missing")] private SceneObject? m_hidden;

    [Dependency] private HordeModeManager hordeManager { get; set; } = null!;

    protected override void OnCreated()
    {
        m_shown.SetActive(false);
        hordeManager.Initialized += OnHordeManagerInitialized;
        hordeManager.HordeDead += Show;
    }

    protected override void OnDestroy()
    {
        hordeManager?.Initialized -= OnHordeManagerInitialized;
        hordeManager?.HordeDead -= Show;
    }

    private void OnHordeManagerInitialized()
    {
        if (!hordeManager.hasHordeOnStart) Show();
    }

    private void Show()
    {
        m_shown.SetActive(true);
        m_hidden?.SetActive(false);
    }
}
