using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups;

/// <summary>Says something, and has a button to be done with it.</summary>
public class MessagePopupView : BasePopupView
{
    [Authored(Meaning = "On the close button; none where that says the same every time")] private AVLocalisedRichText? m_closeButtonText;

    public void Init(string? titleKey, string? textKey, string? closeCaptionKey, Action? closeAction)
    {
        BaseInit(titleKey, textKey, closeAction, closesByBackground: true);
        m_closeButtonText?.SetKey(closeCaptionKey);
    }
}
