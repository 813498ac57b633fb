using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client;

/// <summary>The loading screen: a bar, and a line that says what is going on.</summary>
public sealed class FaderWithStatus : TweenedFaderWithProgressbar, IFaderWithStatus
{
    [Authored] private Label? m_status;
    [Authored(Meaning = "Shown until the first trip")] private SceneObject? m_title;
    [Authored(Meaning = "Shown on trips")] private SceneObject? m_trip;
    [Authored] private AsyncImage? m_place;
    [Authored] private Label? m_placeName;

    public LocalizedString? localizedStatus
    {
        get;
        set
        {
            field = value;
            ShowStatus();
        }
    }

    /// <summary>Where the player is going, unless he still looks at the game's own title.</summary>
    public void ShowTrip(LocationConfig location)
    {
        if (this.IsOpened()) return;
        m_title?.SetActive(false);
        m_trip?.SetActive(true);
        m_place?.SetSpriteAsync(location.globalMapIcon).Forget(this);
        m_placeName?.Text = location.GetLocalizedTitle().ToString();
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
