/*
 * Fills title, text, captions and actions from one data object and leaves closing to the base
 * class. The close action goes to BaseInit, which has it run at disabling, so accepting runs the
 * accept action first and the close action once the popup goes.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups;

/// <summary>Any title with any text and two buttons, which say what whoever opens it wants them to.</summary>
public sealed class DialogPopupView : BasePopupView, IPopup<DialogPopupData>
{
    [Authored] private Label m_closeButtonText = null!;
    [Authored] private Label m_acceptButtonText = null!;
    [Authored] private Button m_acceptButton = null!;

    private Action? m_acceptAction;

    public void Init(DialogPopupData dialog)
    {
        BaseInit(dialog.m_headerLocale, dialog.m_textLocale, dialog.m_actionOnClose);
        m_closeButtonText.Text = dialog.m_closeCaption;
        m_acceptButtonText.Text = dialog.m_acceptCaption;
        m_acceptAction = dialog.m_actionOnAccept;
    }

    protected override void OnWake()
    {
        base.OnWake();
        m_acceptButton.Clicked.Add(() =>
        {
            // Read at the click, so this one handler serves each later Init.
            m_acceptAction?.Invoke();
            ClosePopupWindow();
        });
    }
}
