using Ambervale.Lodestar.MVVM.ViewModels;
using Quarry.Engine;

namespace Ambervale.Lodestar.Services;

/// <summary>Opens pages outside of the hub, and tells the player where none can be opened.</summary>
public static class WebPage
{
    public static async Task Open(string address)
    {
        if (!await Application.TryOpenUrl(address))
            ServiceLocator.Get<PopupViewModel>().openCustomMessagePopupCommand.Execute(new MessagePopupData("ui_noBrowser_label",
                "ui_noBrowser_text"));
    }
}
