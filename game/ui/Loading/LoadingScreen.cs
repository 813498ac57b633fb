using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client;

/// <summary>Something to look at and something to learn while the player waits; other ones each time.</summary>
public sealed class LoadingScreen : Component
{
    [Authored] private Image? m_loadingBackground;
    [Authored] private RichTextLocalization? m_loadingText;
    [Authored] private List<Sprite> m_backgroundSprites = [];
    [Authored] private List<LocalizedString> m_loadingTexts = [];

    protected override void OnEnable()
    {
        if (m_backgroundSprites.Count > 0) m_loadingBackground?.Sprite = m_backgroundSprites[Luck.Looks.Next(m_backgroundSprites.Count)];
        if (m_loadingTexts.Count > 0) m_loadingText?.StringReference = m_loadingTexts[Luck.Looks.Next(m_loadingTexts.Count)];
    }

    // Most are seen only while the game starts, and each takes 11 MB.
    protected override void OnDisable() => m_backgroundSprites.ForEach(static s => s.PutAway());
}
