using Quarry.Engine.Ui;

namespace AV.Q4.Client.Settings;

public sealed class SettingsButton : KeelBehaviour
{
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    protected override void OnCreated() => Object.GetComponentInChildren<Button>()?.Clicked.Add(() =>
    {
        if (windowManager.FindWindow<SettingsPanel>() is { state: not WindowState.Opened } panel) panel.OpenNow();
    });
}
