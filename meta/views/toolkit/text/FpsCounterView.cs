using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>How many frames the last one would make in a second.</summary>
public sealed class FpsCounterView : Component
{
    [Authored] private Label m_fpsText = null!;
    [Authored(Meaning = "Seconds between two looks")] private float m_repeatRate = 0.5f;

    private float time;

    protected override void OnUpdate()
    {
        time -= Time.UnscaledDelta;
        if (time > 0 || Time.UnscaledDelta <= 0) return;
        m_fpsText.Text = $"FPS: {(int)(1 / Time.UnscaledDelta)}";
        time = m_repeatRate;
    }
}
