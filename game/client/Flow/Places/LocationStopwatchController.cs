/*
 * Adds up unscaled frame time while a trip lasts. LocationInitialized for a place other than home
 * sets the sum to 0 and starts the count; StopStopwatch and ContinueStopwatch then only flip the
 * flag that OnUpdate checks. The subscription lasts from OnCreated to OnDestroy.
 */
using AV.Q4.Client.Signals;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

public interface ILocationStopwatchController
{
    /// <summary>Real seconds in the last place away from home.</summary>
    float locationCompleteTime { get; }

    void StopStopwatch();

    /// <summary>The trip isn't over after all.</summary>
    void ContinueStopwatch();
}

public sealed class LocationStopwatchController : KeelBehaviour, ILocationStopwatchController
{
    private bool m_isStopwatchRunning;

    public float locationCompleteTime { get; private set; }

    [Dependency] private ISignalBus signalBus { get; set; } = null!;

    public void StopStopwatch() => m_isStopwatchRunning = false;

    /// <summary>
    /// Goes on from the time reached: stopped at 40 seconds, it counts on from 40.
    /// </summary>
    public void ContinueStopwatch() => m_isStopwatchRunning = true;

    protected override void OnCreated() => signalBus.Subscribe<LocationInitialized>(OnLocationInitialized);

    protected override void OnDestroy() => signalBus.Unsubscribe<LocationInitialized>(OnLocationInitialized);

    protected override void OnUpdate()
    {
        if (m_isStopwatchRunning) locationCompleteTime += Time.UnscaledDelta;
    }

    private void OnLocationInitialized(LocationInitialized signal)
    {
        // Arriving home touches neither the time nor the flag, so the time isn't lost there.
        if (signal.locationConfig.serverId == LocationUtils.HOME_LOCATION_ID) return;
        locationCompleteTime = 0;
        m_isStopwatchRunning = true;
    }
}
