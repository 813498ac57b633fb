/*
 * A shared question window: the caller opens it with a subject and subscribes to Closed, which
 * brings true for yes and false for no.
 */
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Yes or no.</summary>
public sealed class ConfirmPanel : TweenedWindow
{
    [Authored] private Button m_okButton = null!;
    [Authored] private Button m_cancelButton = null!;
    [Authored(Meaning = "{0} is what the question is about")] private RichTextLocalization? m_question;

    public event Action<bool>? Closed;

    public void OpenNow(string subject)
    {
        OpenNow();
        m_question?.SetArguments(subject);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_okButton.Clicked.Add(() => Answer(true));
        m_cancelButton.Clicked.Add(() => Answer(false));
    }

    private void Answer(bool isConfirmed)
    {
        // Listeners hear the answer before the window closes, so its state isn't Closed yet while
        // they run.
        Closed?.Invoke(isConfirmed);
        CloseNow();
    }
}
