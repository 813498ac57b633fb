using KeelDI;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client;

/// <summary>The frame rates measured in one location.</summary>
public interface ILocationFpsStorage
{
    /// <summary>Drops the first value, which was measured while the location was still loading.</summary>
    void Stop();

    void AddFpsValue(float value);

    /// <summary>Throws if no value was added yet.</summary>
    void GetValues(out float average, out float minimum, out float maximum);
}

/// <summary>Measures the frame rate over a number of frames and shows it beside the extremes of the location.</summary>
public sealed class FpsLabel : KeelBehaviour
{
    [Authored(Meaning = "How many frames one measurement takes")]
    private int m_checkFpsEveryFrame = 100;

    [Authored] private Label m_text = null!;

    private int m_frameCounter;
    private float m_seconds;

    [Dependency] private ILocationFpsStorage locationFpsStorage { get; set; } = null!;

    protected override void OnUpdate()
    {
        m_seconds += Time.UnscaledDelta;
        if (++m_frameCounter < m_checkFpsEveryFrame || m_seconds <= 0) return;
        var rate = m_frameCounter / m_seconds;
        locationFpsStorage.AddFpsValue(rate);
        locationFpsStorage.GetValues(out var average, out var minimum, out var maximum);
        m_text.SetNumbers("{0:2}\nMin:{1:0}\nMax:{2:0}\nAvg:{3:0}", rate, minimum, maximum, average);
        (m_frameCounter, m_seconds) = (0, 0);
    }
}
