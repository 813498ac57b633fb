using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Settings;

public sealed class SettingsButton : KeelBehaviour
{
    private Button? m_button;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    protected override void OnCreated()
    {
        m_button = Object.GetComponentInChildren<Button>();
        m_button?.Clicked.Add(Open);
    }

    /// <summary>
    /// Nobody is to be hit while he looks at another window: behind the settings the game waits. He may have left it already
    /// while a place was loading, when there was no button yet.
    /// </summary>
    protected override void OnUpdate()
    {
        if (!GameLoop.IsFocused && m_button is { IsInteractable: true, IsReachable: true }) Open();
    }

    private void Open() => windowManager.FindWindow<SettingsPanel>().OpenIfClosed();
}
