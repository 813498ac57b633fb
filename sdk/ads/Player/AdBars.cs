using System.Collections;
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;
using static Ambervale.AdNetworkSDK.Player.DefaultValues;

namespace Ambervale.AdNetworkSDK.Player;

/// <summary>The two bars with the controls, which slide out of the picture when nobody needs them.</summary>
internal sealed class AdBars
{
    /// <summary>How fast the bars slide, in screen heights a second.</summary>
    private const float Speed = 1;

    /// <summary>With the place of the lower left corner in the picture and beside it.</summary>
    private readonly (RectTransform Bar, Vector2 Shown, Vector2 Hidden)[] m_bars;

    public AdBars(RectTransform top, RectTransform bottom, bool isPortrait)
    {
        (top.AnchorMin, top.AnchorMax) = (TopContainerAnchorMinStart(isPortrait), TopContainerAnchorMaxStart(isPortrait));
        (bottom.AnchorMin, bottom.AnchorMax) = (BotContainerAnchorMinStart(isPortrait), BotContainerAnchorMaxStart(isPortrait));
        m_bars =
        [
            (top, top.AnchorMin, TopContainerAnchorMinEnd(isPortrait)),
            (bottom, bottom.AnchorMin, BotContainerAnchorMinEnd(isPortrait)),
        ];
    }

    public IEnumerator Slide(bool isShown, Action? done = null)
    {
        while (!MoveAll(isShown)) yield return null;
        yield return null;
        done?.Invoke();
    }

    private bool MoveAll(bool isShown)
    {
        var isThere = true;
        foreach (var (bar, shown, hidden) in m_bars)
        {
            var target = isShown ? shown : hidden;
            // In real time: the game may stand still behind the advertisement.
            var most = new Vector2(Speed * Time.UnscaledDelta);
            var step = Vector2.Clamp(target - bar.AnchorMin, -most, most);
            (bar.AnchorMin, bar.AnchorMax) = (bar.AnchorMin + step, bar.AnchorMax + step);
            isThere &= Vector2.DistanceSquared(bar.AnchorMin, target) < 1e-10f;
        }
        return isThere;
    }
}
