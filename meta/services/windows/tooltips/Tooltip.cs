/*
 * Shows one text either beside a target, with an arrow, or in the centre. On waking it hands
 * itself to ITooltipService, whose calls lead to Show and Hide. While it is visible, OnUpdate
 * hides it at a new touch or when the target disappears or moves.
 */
using System.Numerics;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.Services.Tooltips;

/// <summary>A few words beside a part of the screen, gone with it or at the next touch. It is as large as its text.</summary>
public sealed class Tooltip : Component
{
    [Authored] private AVLocalisedRichText m_textLocale = null!;
    [Authored(Meaning = "Turned to the target")] private RectTransform m_arrow = null!;

    private int m_shownIn;
    private Vector3 m_pointedAt;

    public TooltipData? data { get; private set; }

    private RectTransform rect => (RectTransform)Transform;

    public void Show(TooltipData value)
    {
        data = value;
        m_shownIn = Time.Frame;
        m_pointedAt = value.target?.Position ?? default;
        m_textLocale.SetKey(value.textLocaleKey);
        Object.SetActive(true);
        m_arrow.Object.SetActive(value.tooltipType == TooltipType.POINT_TOOLTIP);
        // Comes after the text is set, because PlaceAt measures the tooltip. A point tooltip
        // without a target lands in the centre as well.
        if (value is { tooltipType: TooltipType.POINT_TOOLTIP, target: { } target }) PlaceAt(target, value);
        else rect.AnchoredPosition = new Vector2(0, value.offsetToObjectVertical);
    }

    public void Hide()
    {
        // The touch that brought it must not take it away.
        if (m_shownIn != Time.Frame) Object.SetActive(false);
    }

    protected override void OnWake()
    {
        ServiceLocator.Get<ITooltipService>().SetTooltip(this);
        if (data == null) Object.SetActive(false);
    }

    protected override void OnUpdate()
    {
        foreach (var touch in Input.Touches)
        {
            if (touch.Phase == TouchPhase.Began) Hide();
        }
        // Keys and the wheel take a target away without a touch.
        if (data?.target is { } target && HasGone(target)) Hide();
    }

    private bool HasGone(Transform target) =>
        !target.IsAlive() || !target.Object.ActiveInHierarchy || Vector3.Distance(target.Position, m_pointedAt) > 1;

    /// <summary>
    /// If only a parent was switched off, this clears the object's own flag too, so the tooltip
    /// doesn't return with the parent.
    /// </summary>
    protected override void OnDisable() => Object.SetActive(false);

    private void PlaceAt(RectTransform target, TooltipData value)
    {
        var screen = (RectTransform)Transform.Parent!;
        var size = rect.Size;
        var (low, high) = Corners(target, screen);
        var middle = (low + high) / 2;
        // How far the tooltip's middle may lie from the screen's: for a width of 400 on a screen
        // of 1000 it is 300 less the margin. The floor of 0 keeps Math.Clamp from throwing when
        // the tooltip is too wide.
        var room = MathF.Max((screen.Width - size.X) / 2 - TooltipConstants.m_screenOffsetHorizontal, 0);
        var gap = value.offsetToObjectVertical + m_arrow.Height;
        // Half the height is added since this places the tooltip's middle: with the target's top
        // at 100, a gap of 30 and a height of 80 it is 100 + 30 + 40 = 170.
        var edge = value.underSide ? low.Y - gap - size.Y / 2 : high.Y + gap + size.Y / 2;
        rect.AnchoredPosition = new Vector2(Math.Clamp(middle.X, -room, room), edge);

        var reach = MathF.Max(size.X / 2 - TooltipConstants.m_arrowPaddings, 0);
        m_arrow.AnchorMin = m_arrow.AnchorMax = new Vector2(0.5f, value.underSide ? 1 : 0);
        // Makes up for the clamp above: with the target at 350 and the tooltip held at 280, the
        // arrow moves 70 to the right, but no further than reach.
        m_arrow.AnchoredPosition = new Vector2(Math.Clamp(middle.X - rect.AnchoredPosition.X, -reach, reach), 0);
    }

    /// <summary>A part of the screen as seen from the screen's middle.</summary>
    private static (Vector2 Low, Vector2 High) Corners(RectTransform target, RectTransform screen)
    {
        var area = target.Rect;
        var low = screen.InverseTransformPoint(target.TransformPoint(new Vector3(area.X, area.Y, 0)));
        var high = screen.InverseTransformPoint(target.TransformPoint(new Vector3(area.X + area.Width, area.Y + area.Height, 0)));
        return (new Vector2(low.X, low.Y), new Vector2(high.X, high.Y));
    }
}
