using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels.Clicker;

/// <summary>How fast the player taps, and the beat in which taps are sent while the clicker is on the screen.</summary>
public sealed partial class ClickerViewModel
{
    private readonly List<DateTime> m_clickTimestamps = [];
    private readonly ReactiveProperty<float> m_clicksPerSecond = new(0);
    private IDisposable? m_timerDisposable;

    public ReadOnlyReactiveProperty<float> clicksPerSecond => m_clicksPerSecond;

    public Command clearCpsCounterCommand { get; } = new();

    private void StartTimerAction()
    {
        StopTimerAction();
        m_timerDisposable = Disposable.Combine(
            Observable.Interval(TimeSpan.FromSeconds(m_clicksToSyncTime)).Subscribe(_ => SyncCommandAction()),
            Observable.Interval(TimeSpan.FromSeconds(1)).Subscribe(_ => CalculateClickPerSecond()));
    }

    private void StopTimerAction()
    {
        m_timerDisposable?.Dispose();
        m_timerDisposable = null;
    }

    private void CalculateClickPerSecond()
    {
        var now = Time.UtcNow;
        // Those of the future were made before the machine's clock was set back.
        m_clickTimestamps.RemoveAll(t => t < now.AddSeconds(-m_clicksToSyncTime) || t > now);
        m_clicksPerSecond.Value = (float)m_clickTimestamps.Count / m_clicksToSyncTime;
    }

    private void ClearCpsAction()
    {
        m_clickTimestamps.Clear();
        m_clicksPerSecond.Value = 0;
    }
}
