using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups;

/// <summary>Says something, and has a button to be done with it.</summary>
public class MessagePopupView : BasePopupView
{
    [Authored(Meaning = "On the close button; none where that says the same every time")] private AVLocalisedRichText? m_closeButtonText;

    public void Init(string? titleKey = null, string? textKey = null, string? closeCaptionKey = null, Action? closeAction = null)
    {
        BaseInit(titleKey, textKey, closeAction);
        m_closeButtonText?.SetKey(closeCaptionKey);
    }
}
