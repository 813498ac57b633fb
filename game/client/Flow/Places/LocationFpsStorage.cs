/*
 * Collects frame rate samples in a list that each LocationInitialized signal empties, so that
 * GetValues sums up only what was added since the last arrival.
 */
using AV.Q4.Client.Signals;

namespace AV.Q4.Client.Core;

/// <summary>Frame rates since the player entered the place.</summary>
public sealed class LocationFpsStorage : ILocationFpsStorage, IInitializable, IDisposable
{
    private readonly List<float> m_fpsValues = new(500);

    [Dependency] private ISignalBus signalBus { get; set; } = null!;

    public void Initialize() => signalBus.Subscribe<LocationInitialized>(m_fpsValues.Clear);

    public void Dispose() => signalBus.Unsubscribe<LocationInitialized>(m_fpsValues.Clear);

    /// <summary>
    /// Drops only the oldest sample; AddFpsValue goes on working afterwards.
    /// </summary>
    public void Stop()
    {
        if (m_fpsValues.Count > 0) m_fpsValues.RemoveAt(0);
    }

    public void AddFpsValue(float value) => m_fpsValues.Add(value);

    /// <summary>
    /// Without samples all three are 0, since Average, Min and Max throw on an empty list.
    /// </summary>
    public void GetValues(out float average, out float minimum, out float maximum) =>
        (average, minimum, maximum) = m_fpsValues.Count == 0 ? default : (m_fpsValues.Average(), m_fpsValues.Min(), m_fpsValues.Max());
}
