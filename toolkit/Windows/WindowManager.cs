using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Keel.UI;

/// <summary>Stands in the boot scene, since windows are needed before any other scene is there.</summary>
public sealed class WindowManager : Component, IWindowManager, IWindowRegistry
{
    private const int SORTING_ORDER_OFFSET = 1000;

    private readonly List<Entry> m_windows = [];

    public event Action? FullscreenWindowOpening;
    public event Action? FullscreenWindowClosing;
    public event Action? FullscreenWindowOpened;
    public event Action? FullscreenWindowClosed;

    IReadOnlyList<Entry> IWindowManager.windows => m_windows;

    public void RegisterWindows(IEnumerable<IWindow> windows)
    {
        ArgumentNullException.ThrowIfNull(windows);
        var counter = 0;
        foreach (var window in windows)
        {
            var gameObj = ((Component)window).Object;
            var order = gameObj.GetComponentInParent<Canvas>()?.SortingOrder ?? 0;
            m_windows.Add(new Entry(gameObj, window, order * SORTING_ORDER_OFFSET + counter++));
            window.WindowOpening += OnWindowOpening;
            window.WindowClosing += OnWindowClosing;
            window.WindowOpened += OnWindowOpened;
            window.WindowClosed += OnWindowClosed;
            EngineLog.Info("[UI] Window registered: " + gameObj.Name);
        }
        Sort();
    }

    public void UnregisterWindows(IEnumerable<IWindow> windows)
    {
        ArgumentNullException.ThrowIfNull(windows);
        foreach (var window in windows)
        {
            m_windows.RemoveAll(e => e.Window == window);
            window.WindowOpening -= OnWindowOpening;
            window.WindowClosing -= OnWindowClosing;
            window.WindowOpened -= OnWindowOpened;
            window.WindowClosed -= OnWindowClosed;
            EngineLog.Info("[UI] Window unregistered: " + ((Component)window).Object.Name);
        }
        Sort();
    }

    public IWindow? GetTopMostOpenedWindow() => m_windows.FindLast(IsOpened)?.Window;

    public IWindow? GetTopmostOpenedFullscreenWindow() => m_windows.FindLast(e => IsOpened(e) && e.Window.fullscreen)?.Window;

    public T? FindWindow<T>() where T : class
    {
        var found = m_windows.Find(e => e.Window is T)?.Window as T;
        if (found == null) EngineLog.Warning("Window not found: " + typeof(T).FullName);
        return found;
    }

    public IWindow? FindWindowByName(string name) => FindWindowByName<IWindow>(name);

    public T? FindWindowByName<T>(string name) where T : class
    {
        if (m_windows.Find(e => e.GameObj.Name == name) is not { } entry)
        {
            EngineLog.Warning($"[UI] Window {name} not found");
            return null;
        }
        if (!entry.GameObj.IsAlive())
        {
            EngineLog.Warning($"[UI] Window {name} already destroyed");
            return null;
        }
        // A closed window's object may be switched off, and must be found all the same.
        if ((entry.Window as T ?? entry.GameObj.GetComponentInChildren<T>()) is { } found) return found;
        EngineLog.Error($"[UI] Component {typeof(T).FullName} not found on {entry.GameObj.Name}");
        return null;
    }

    public void PlaceWindowAbove(IWindow targetWindow, IWindow under)
    {
        var (target, below) = (((Component)targetWindow).Object, ((Component)under).Object);
        if (target.GetComponentInParent<Canvas>() != below.GetComponentInParent<Canvas>())
        {
            EngineLog.Error("Windows belong to different canvases, so I can't change their order");
            return;
        }
        var index = below.Transform.SiblingIndex;
        if (index < target.Transform.SiblingIndex) index++;
        EngineLog.Info($"Set sibling index {index}");
        target.Transform.SiblingIndex = index;
    }

    protected override void OnUpdate()
    {
        if (Input.WentDown(Key.Escape)) SendBackButtonPressed();
    }

    private static bool IsOpened(Entry entry) => entry.GameObj.IsAlive() && entry.Window.IsOpened();

    private void SendBackButtonPressed() =>
        (m_windows.FindLast(e => IsOpened(e) && e.Window is IBackButtonHandler)?.Window as IBackButtonHandler)?.BackButtonPressed();

    private void Sort()
    {
        // This sort keeps the order of windows at the same depth, which List.Sort doesn't.
        var sorted = m_windows.OrderBy(e => e.Depth).ToList();
        m_windows.Clear();
        m_windows.AddRange(sorted);
    }

    private void OnWindowOpening()
    {
        if (GetTopmostOpenedFullscreenWindow() != null) FullscreenWindowOpening?.Invoke();
    }

    private void OnWindowOpened()
    {
        if (GetTopmostOpenedFullscreenWindow() != null) FullscreenWindowOpened?.Invoke();
    }

    private void OnWindowClosing()
    {
        if (GetTopmostOpenedFullscreenWindow() == null) FullscreenWindowClosing?.Invoke();
    }

    private void OnWindowClosed()
    {
        if (GetTopmostOpenedFullscreenWindow() == null) FullscreenWindowClosed?.Invoke();
    }

    internal sealed record Entry(SceneObject GameObj, IWindow Window, int Depth);
}
