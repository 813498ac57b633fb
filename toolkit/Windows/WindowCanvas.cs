/*
 * Collects the windows among the direct children at creation and hands them to the window manager.
 * The same list is given back at destruction, so children added in between are neither registered
 * nor removed here.
 */
using KeelDI;
using Quarry.Engine;

namespace Keel.UI;

/// <summary>Registers the windows right below its object for as long as it lives.</summary>
public sealed class WindowCanvas : KeelBehaviour
{
    private readonly List<IWindow> m_windows = [];

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    protected override void OnCreated()
    {
        foreach (var child in Transform.Children)
        {
            if (child.Object.GetComponent<IWindow>() is { } window) m_windows.Add(window);
        }
        ((IWindowRegistry)windowManager).RegisterWindows(m_windows);
    }

    protected override void OnDestroy()
    {
        if (windowManager is IWindowRegistry registry) registry.UnregisterWindows(m_windows);
    }
}
