/*
 * Puts the player's id on the clipboard at a press of the button, read from the profile at that
 * moment; while there is no id yet, an empty text is copied.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

public sealed class CopyPlayerIdButton : TestBuildWidget
{
    [Authored] private Button m_copyPlayerIdButton = null!;

    public void CopyPlayerId()
    {
        Clipboard.Text = ServiceLocator.Get<ProfileViewModel>().playerId.CurrentValue ?? "";
        LogService.LogMessage("Your Player ID has been copied. Your PlayerId: " + Clipboard.Text, nameof(CopyPlayerIdButton));
    }

    protected override void Begin() => m_copyPlayerIdButton.Clicked.Add(CopyPlayerId);
}
