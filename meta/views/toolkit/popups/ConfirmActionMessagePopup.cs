/*
 * Fills a popup with a question and, at a click on either button, runs the matching action and
 * then closes. Init stores the question and the handlers read it only when clicked, so a later
 * Init changes the actions without adding handlers.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine.Popups;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Popups;

/// <summary>Asks before something is done. Closing it otherwise than by its two buttons answers nothing.</summary>
public sealed class ConfirmActionMessagePopup : BasePopupView, IPopup<ConfirmActionPopupData>
{
    [Authored] private Button m_confirmButton = null!;
    [Authored] private Button m_cancelButton = null!;

    private ConfirmActionPopupData? m_question;

    public void Init(ConfirmActionPopupData question)
    {
        BaseInit(question.m_headerLocale, question.m_textLocale);
        // Set again because BaseInit passes the key without the number.
        infoText?.SetKey(question.m_textLocale, question.m_number);
        m_question = question;
    }

    protected override void OnWake()
    {
        base.OnWake();
        m_confirmButton.Clicked.Add(() => Answer(m_question?.m_actionOnConfirm));
        m_cancelButton.Clicked.Add(() => Answer(m_question?.m_actionOnCancel));
    }

    private void Answer(Action? action)
    {
        action?.Invoke();
        ClosePopupWindow();
    }
}
