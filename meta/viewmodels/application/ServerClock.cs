using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>Set by the first reply of a server, then goes by the device's clock, a second behind to be on the safe side.</summary>
internal sealed class ServerClock
{
    private readonly ReactiveProperty<long> m_currentTime = new();
    private long m_serverTimeOffset;

    public ServerClock(Observable<long> serverTime) => serverTime.Skip(1).Take(1).Subscribe(Start);

    public ReadOnlyReactiveProperty<long> currentTime => m_currentTime;

    private static long DeviceSeconds => new DateTimeOffset(Time.UtcNow, TimeSpan.Zero).ToUnixTimeSeconds();

    private void Start(long serverTime)
    {
        m_serverTimeOffset = DeviceSeconds - serverTime + 1;
        m_currentTime.Value = serverTime;
        Observable.Interval(TimeSpan.FromSeconds(1)).Subscribe(_ => m_currentTime.Value = DeviceSeconds - m_serverTimeOffset);
    }
}
