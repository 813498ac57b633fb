using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Lays something over a button for as long as it can't be pressed.</summary>
public sealed class MetaDisableButton : Component
{
    [Authored] private Button m_button = null!;
    [Authored(Meaning = "What lies over it")] private SceneObject m_disable = null!;

    protected override void OnWake() => Apply();

    protected override void OnUpdate() => Apply();

    protected override void OnDisable() => Apply();

    private void Apply()
    {
        if (m_disable.IsAlive() && m_disable.ActiveSelf == m_button.IsInteractable) m_disable.SetActive(!m_button.IsInteractable);
    }
}
