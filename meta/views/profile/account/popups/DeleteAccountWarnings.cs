using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.MVVM.Views.Engine.Popups;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Popups.DeleteAccountPopups;

/// <summary>One of three questions before an account is gone for good, each with a moment to think.</summary>
public abstract class DeleteAccountWarning : BasePopupView
{
    [Authored] private ButtonWithTimerComponent m_deleteButton = null!;

    protected static PopupViewModel popups => ServiceLocator.Get<PopupViewModel>();

    protected override void OnWake()
    {
        base.OnWake();
        m_deleteButton.button.Clicked.Add(Confirm);
    }

    protected abstract void Confirm();
}

public sealed class DeleteAccountWarning1Popup : DeleteAccountWarning
{
    protected override void Confirm()
    {
        ClosePopupWindow();
        popups.showDeleteAccountWarning2PopupCommand.Execute();
    }
}

/// <summary>Shows what coins are lost with it.</summary>
public sealed class DeleteAccountWarning2Popup : DeleteAccountWarning
{
    [Authored] private Label m_avmtCountText = null!;

    protected override void OnWake()
    {
        base.OnWake();
        Hold(ServiceLocator.Get<CurrenciesViewModel>().fiatAvmtCurrency.Subscribe(coins => m_avmtCountText.Text = $"{coins?.amount:F2}"));
    }

    protected override void Confirm()
    {
        ClosePopupWindow();
        popups.showDeleteAccountWarning3PopupCommand.Execute();
    }
}

/// <summary>The last one: its button deletes the account.</summary>
public sealed class DeleteAccountWarning3Popup : DeleteAccountWarning
{
    private static ProfileViewModel m_profile => ServiceLocator.Get<ProfileViewModel>();

    protected override void OnWake()
    {
        base.OnWake();
        Hold(m_profile.onAccountDeleteError.Subscribe(_ => ClosePopupWindow()));
        Hold(m_profile.onAccountDeleteSuccess.Subscribe(_ =>
        {
            ClosePopupWindow();
            popups.showDeleteAccountSuccessPopupCommand.Execute();
        }));
    }

    protected override void Confirm() => m_profile.deleteAccount.Execute();
}

/// <summary>The account is gone; a new guest takes its place.</summary>
public sealed class DeleteAccountSuccessPopup : AccountSwitchPopupView
{
    [Authored] private Button m_okButton = null!;

    private string? m_deletedPlayer;

    /// <summary>After a failure this popup stays open, since a deleted player has nowhere to go back to.</summary>
    protected override bool staysAfterFailure => true;

    protected override void OnWake()
    {
        base.OnWake();
        m_okButton.Clicked.Add(() => SwitchAccount(profile.logOut));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        m_deletedPlayer = profile.playerId.CurrentValue;
    }

    /// <summary>The key that closes the hub closes this popup, too, and nobody may go on as a player who is gone.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        if (profile.playerId.CurrentValue == m_deletedPlayer) profile.logOut.Execute();
    }
}
