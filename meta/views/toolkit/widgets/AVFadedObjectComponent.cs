using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>A short word on what was just done, such as "copied": there at once, then it fades away. The game stands still meanwhile.</summary>
public sealed class AVFadedObjectComponent : Component
{
    [Authored(Meaning = "Seconds")] private float m_fadeTime = 0.4f;
    [Authored(Meaning = "Seconds before it begins to fade")] private float m_delayTime = 1;
    [Authored] private UiGroup m_canvasGroup = null!;

    private int m_fade;

    public void StartFade()
    {
        if (!Object.ActiveInHierarchy) return;
        Fade(++m_fade).Forget(this);
    }

    protected override void OnDisable()
    {
        m_fade++;
        m_canvasGroup.Alpha = 0;
    }

    private async Task Fade(int fade)
    {
        m_canvasGroup.Alpha = 1;
        await Wait.RealSeconds(m_delayTime, this);
        for (var time = 0f; time < m_fadeTime && fade == m_fade; await Wait.EndOfFrame(this))
        {
            time += Time.UnscaledDelta;
            m_canvasGroup.Alpha = Math.Clamp(1 - time / m_fadeTime, 0, 1);
        }
    }
}
