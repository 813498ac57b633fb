using Quarry.Engine.Ui;

namespace AV.Q4.Client.Settings;

public sealed class SettingsButton : KeelBehaviour
{
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    protected override void OnCreated() =>
        Object.GetComponentInChildren<Button>()?.Clicked.Add(() => windowManager.FindWindow<SettingsPanel>().OpenIfClosed());
}
