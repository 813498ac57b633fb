using Ambervale.Lodestar.Services.ScreenService.Components;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.Services.ScreenService;

/// <summary>Keeps the host's interface out of sight while the hub is open, and puts it back as it was.</summary>
internal sealed class HostCanvases
{
    /// <summary>The hub's own canvases begin here.</summary>
    private const int MetaOrder = 950;

    private readonly List<(Canvas Canvas, int SortingOrder, bool IsEnabled)> m_hidden = [];

    public void Hide()
    {
        m_hidden.Clear();
        foreach (var canvas in Scenes.FindAll<Canvas>(includeInactive: true))
        {
            if (canvas.GetComponent<MetaCanvas>() != null) continue;
            m_hidden.Add((canvas, canvas.SortingOrder, canvas.Enabled));
            if (canvas.SortingOrder >= MetaOrder) canvas.SortingOrder = MetaOrder - 1;
            canvas.Enabled = false;
        }
    }

    public void Restore()
    {
        foreach (var (canvas, order, isEnabled) in m_hidden)
        {
            if (!canvas.IsAlive()) continue;
            canvas.Enabled = isEnabled;
            canvas.SortingOrder = order;
        }
    }
}
