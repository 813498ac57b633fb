using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>A glow round what waits to be taken. All of them follow one clock, so that a list breathes as one.</summary>
public sealed class ReadyFlare : Component
{
    [Authored(Meaning = "Seconds from one flare to the next")] private float m_duration = 1.6f;
    [Authored] private UiGroup m_group = null!;

    protected override void OnUpdate() => m_group.Alpha = 0.55f - 0.45f * MathF.Cos((float)(Time.RealNow % m_duration) / m_duration * MathF.Tau);
}
