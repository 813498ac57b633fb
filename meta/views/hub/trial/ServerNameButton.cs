using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Tells whether the name of the server in use leads anywhere: the first question when a device can't connect.</summary>
public sealed class ServerNameButton : TestBuildWidget
{
    private const int TIMEOUT_MS = 5000;

    [Authored] private Button m_button = null!;

    protected override void Begin() => m_button.Clicked.Add(() => LookUp().Forget(this));

    private async Task LookUp()
    {
        var host = NetworkPaths.currentHost;
        var result = await NetworkMonitor.TryResolveDns(host, TIMEOUT_MS);
        ServiceLocator.Get<PopupViewModel>().showDialogPopupCommand.Execute(new DialogPopupData(
            "ui_serverName_label", result.m_isSuccess ? "ui_serverName_found" : "ui_serverName_lost", "Close", "Copy name", () =>
                Clipboard.Text = host));
    }
}
