using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Softens the lower edge of a list for as long as there is more below it.</summary>
public sealed class FadeComponent : Component
{
    [Authored] private Image m_fade = null!;
    [Authored] private ScrollView m_scrollRect = null!;
    [Authored] private RectTransform m_viewport = null!;
    [Authored] private RectTransform m_content = null!;
    [Authored] private float m_minFade;
    [Authored] private float m_maxFade = 1;

    private float m_height = -1;

    protected override void OnWake() => m_scrollRect.Changed += OnScrollValueChanged;

    /// <summary>A list also grows and shrinks without being scrolled.</summary>
    protected override void OnLateUpdate()
    {
        if (m_content.Height == m_height) return;
        m_height = m_content.Height;
        OnScrollValueChanged(m_scrollRect.NormalizedPosition);
    }

    private void OnScrollValueChanged(Vector2 scrollValue)
    {
        m_fade.Color = m_fade.Color with { A = Math.Clamp(scrollValue.Y, m_minFade, m_maxFade) };
        m_fade.Enabled = m_content.Height > m_viewport.Height;
    }
}
