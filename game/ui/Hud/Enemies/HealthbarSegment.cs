using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>How a piece flies.</summary>
public sealed class FlyOutParams : IAuthoredRecord
{
    [Authored(Meaning = "Seconds")] public float duration { get; private set; } = 0.6f;

    [Authored] public Curve flyCurve { get; private set; } = Curve.One;

    [Authored(Meaning = "In units of the canvas, as the speed")] public float maxHeight { get; private set; } = 30;

    [Authored] public Curve moveSideSpeedCurve { get; private set; } = Curve.One;

    [Authored] public float moveSideSpeed { get; private set; } = 60;

    [Authored] public Gradient colorOverLifeTime { get; private set; } = new();

    [Authored] public float scale { get; private set; } = 1;
}

/// <summary>One piece of a bar on its way out.</summary>
public sealed class HealthbarSegment : Component
{
    [Authored] private Image? m_healthImage;
    [Authored] private FlyOutParams m_normalFlyOutParams = new();
    [Authored] private FlyOutParams m_critFlyOutParams = new();

    private RectTransform rect => (RectTransform)Transform;

    public void DoFlyOut(float originalWidth, float currentWidthPercent, float partWidthPercent, bool isCrit,
        IUniversalPool<HealthbarSegment> pool) =>
        FlyOut(originalWidth, currentWidthPercent, partWidthPercent, isCrit ? m_critFlyOutParams : m_normalFlyOutParams, pool).Forget(this);

    public void SetPositionAndSize(float originalWidth, float currentWidthPercent, float partWidthPercent, float scale)
    {
        rect.AnchoredPosition = new Vector2(originalWidth * currentWidthPercent, 0);
        rect.SizeOffset = new Vector2(originalWidth * partWidthPercent, rect.SizeOffset.Y);
        rect.LocalScale = new Vector3(scale);
    }

    private async Task FlyOut(float originalWidth, float currentWidthPercent, float partWidthPercent, FlyOutParams way,
        IUniversalPool<HealthbarSegment> pool)
    {
        SetPositionAndSize(originalWidth, currentWidthPercent, partWidthPercent, way.scale);
        var start = rect.AnchoredPosition;
        var x = start.X;
        for (var t = 0f; t <= 1; t += Time.UnscaledDelta / way.duration)
        {
            x += way.moveSideSpeed * way.moveSideSpeedCurve.At(t) * Time.UnscaledDelta;
            rect.AnchoredPosition = new Vector2(x, start.Y + way.flyCurve.At(t) * way.maxHeight);
            m_healthImage?.Color = way.colorOverLifeTime.Evaluate(t);
            await Wait.Frame(this);
        }
        pool.Release(this);
    }
}

public sealed class HealthbarSegmentPool : UniversalPool<HealthbarSegment>;
