using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client;

/// <summary>The loading screen: a bar, and a line that says what is going on.</summary>
public sealed class FaderWithStatus : TweenedFaderWithProgressbar, IFaderWithStatus
{
    [Authored] private Label? m_status;

    public LocalizedString? localizedStatus
    {
        get;
        set
        {
            field = value;
            ShowStatus();
        }
    }

    /// <summary>A text that is the same in every language.</summary>
    public void SetManualStatus(string text)
    {
        localizedStatus = null;
        if (m_status != null) m_status.Text = text;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Localization.LanguageChanged += ShowStatus;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Localization.LanguageChanged -= ShowStatus;
    }

    private void ShowStatus()
    {
        if (m_status != null && localizedStatus != null) m_status.Text = localizedStatus.ToString();
    }
}
