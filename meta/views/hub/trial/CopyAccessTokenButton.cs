using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>For calls to the server by hand. Whoever has the token is the player, so it goes nowhere but to the clipboard.</summary>
public sealed class CopyAccessTokenButton : TestBuildWidget
{
    [Authored] private Button m_copyButton = null!;

    public void CopyAccessToken()
    {
        Clipboard.Text = ServiceLocator.Get<ProfileViewModel>().accessToken.CurrentValue ?? "";
        LogService.LogMessage("The access token has been copied", nameof(CopyAccessTokenButton));
    }

    protected override void Begin() => m_copyButton.Clicked.Add(CopyAccessToken);
}
