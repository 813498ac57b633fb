using Quarry.Engine;

namespace Ambervale.Lodestar.Services.ScreenService;

public enum WindowState
{
    OPEN,
    CLOSE,
}

/// <summary>A window as its controller sees it.</summary>
public interface IWindow
{
    /// <summary>Set on windows that hold the windows of another controller.</summary>
    IControllerConnector? connector { get; }

    WindowState state { get; }

    Windows key { get; }

    /// <summary>The window shown before it closes when this one opens.</summary>
    bool needClosePreviousWindow { get; }

    AuthoredEvents openStarted { get; }

    AuthoredEvents openFinished { get; }

    AuthoredEvents closeStarted { get; }

    AuthoredEvents closeFinished { get; }

    void Open();

    /// <param name="callback">Called when the window is gone, animation included.</param>
    void Close(Action? callback = null);

    void SetConnector(IControllerConnector? connector);
}
