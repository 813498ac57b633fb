using Ambervale.Lodestar.Services.ScreenService.Components;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.Services.ScreenService;

/// <summary>Keeps the host's interface out of sight while the hub is open, and puts it back as it was.</summary>
internal sealed class HostCanvases
{
    private readonly List<(Canvas Canvas, int SortingOrder, bool IsEnabled)> m_hidden = [];

    public void Hide()
    {
        m_hidden.Clear();
        foreach (var canvas in Scenes.FindAll<Canvas>(includeInactive: true))
        {
            if (canvas.GetComponentInParent<MetaCanvas>() != null || canvas.Object.Layer >= Layers.FirstMeta) continue;
            m_hidden.Add((canvas, canvas.SortingOrder, canvas.Enabled));
            if (canvas.SortingOrder >= ModelConstants.META_CANVAS_SORTING_LAYER) canvas.SortingOrder = ModelConstants.META_CANVAS_SORTING_LAYER - 1;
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
