using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;

namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups;

/// <summary>After an error the player goes on at the first screen, or back in the game when there is nothing left to go on with.</summary>
public sealed class FatalErrorMessagePopup : BasePopupView
{
    private bool m_needCloseMeta;

    public void Init(string titleKey, string textKey, bool needCloseMeta)
    {
        BaseInit(titleKey, textKey, LeaveBrokenScreen, closesByBackground: false);
        m_needCloseMeta = needCloseMeta;
    }

    private void LeaveBrokenScreen()
    {
        if (m_needCloseMeta)
        {
            ServiceLocator.Get<ProfileViewModel>().leaveLostAccount.Execute();
            LodestarAPI.CloseMeta();
            return;
        }
        // The popup also closes because the hub does; then there is no screen to go on with.
        if (!ServiceLocator.Get<PopupViewModel>().model.isMetaOpened.Value) return;
        uiService.ClearCachedWindows();
        LodestarAPI.OpenFirstScreen();
    }
}
