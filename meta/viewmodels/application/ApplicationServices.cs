using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

public interface ITimeService
{
    /// <summary>The servers' clock in Unix seconds, going on between their replies. 0 before the first.</summary>
    ReadOnlyReactiveProperty<long> currentTime { get; }
}

public interface IMetaOpeningService
{
    Command onMetaOpenedFirstTimeInSession { get; }

    ReadOnlyReactiveProperty<bool> isMetaOpened { get; }
}

/// <summary>What the host lets the hub show while it is closed.</summary>
public interface IHostAvailabilityService
{
    ReadOnlyReactiveProperty<bool> isNotificationAvailable { get; }

    ReadOnlyReactiveProperty<bool> isHostEventsBannersAvailable { get; }
}
