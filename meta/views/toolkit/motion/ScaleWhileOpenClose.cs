/*
 * Writes a fixed local scale at each late update from the start of a window's opening or closing
 * until a finish event. The window events only switch m_needUpdate, and OnLateUpdate acts on it.
 */
using System.Numerics;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Keeps its size while windows come and go, whatever their animations make of it.</summary>
public sealed class ScaleWhileOpenClose : Component
{
    [Authored] private Vector3 m_scale = Vector3.One;
    [Authored] private List<BaseWindow> m_windows = [];

    private bool m_needUpdate;

    protected override void OnWake()
    {
        foreach (var window in m_windows)
        {
            window.openStarted.Add(() => m_needUpdate = true);
            window.closeStarted.Add(() => m_needUpdate = true);
            window.openFinished.Add(() => m_needUpdate = false);
            window.closeFinished.Add(() => m_needUpdate = false);
        }
    }

    /// <summary>After the animations.</summary>
    protected override void OnLateUpdate()
    {
        // Outside a transition the scale is left alone, so something else may set it then.
        if (m_needUpdate) Transform.LocalScale = m_scale;
    }
}
