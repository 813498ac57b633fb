using System.Collections;
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.AdNetworkSDK.Player;

/// <summary>The two bars with the controls, which slide out of the picture when nobody needs them.</summary>
internal sealed class AdBars
{
    private const float Left = 0.05f;
    private const float Right = 0.95f;

    /// <summary>How fast the bars slide, in screen heights a second.</summary>
    private const float Speed = 1;

    private readonly (RectTransform Bar, Vector2 Shown, Vector2 Hidden)[] m_bars;

    /// <summary>Lower and upper edge of each bar, as shares of the screen's height.</summary>
    public AdBars(RectTransform top, RectTransform bottom, bool isPortrait)
    {
        m_bars = isPortrait
            ? [(top, new(0.9f, 1), new(1, 1.1f)), (bottom, new(0, 0.1f), new(-0.1f, 0))]
            : [(top, new(0.875f, 1), new(1, 1.125f)), (bottom, new(0.025f, 0.15f), new(-0.15f, -0.025f))];
        foreach (var (bar, shown, _) in m_bars) Place(bar, shown);
    }

    public IEnumerator Slide(bool isShown, Action? done = null)
    {
        while (!MoveAll(isShown)) yield return null;
        yield return null;
        done?.Invoke();
    }

    private static void Place(RectTransform bar, Vector2 edges) => (bar.AnchorMin, bar.AnchorMax) = (new Vector2(Left, edges.X), new Vector2(Right, edges.Y));

    private bool MoveAll(bool isShown)
    {
        var isThere = true;
        foreach (var (bar, shown, hidden) in m_bars)
        {
            var (now, target) = (new Vector2(bar.AnchorMin.Y, bar.AnchorMax.Y), isShown ? shown : hidden);
            // In real time: the game may stand still behind the advertisement.
            var most = new Vector2(Speed * Time.UnscaledDelta);
            var step = Vector2.Clamp(target - now, -most, most);
            Place(bar, now + step);
            isThere &= Vector2.DistanceSquared(now + step, target) < 1e-10f;
        }
        return isThere;
    }
}
