using Quarry.Engine.Reactive;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>The screen that holds the player back while the hub is busy.</summary>
public interface IBlockingScreenService
{
    /// <summary>With a delay, so that short waits don't flicker, or without.</summary>
    Command<bool> showBlockingWindowCommand { get; }

    Command hideBlockingWindowCommand { get; }
}
