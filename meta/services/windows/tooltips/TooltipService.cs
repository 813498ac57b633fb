/*
 * Gives the hub access to its one tooltip and defines the data that says what it shows and where.
 * The service only keeps a reference, which the tooltip sets itself through SetTooltip. Until then
 * showing and closing do nothing, and both queries answer false.
 */
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.Services.Tooltips;

public enum TooltipType
{
    /// <summary>Beside a part of the screen, with an arrow to it.</summary>
    POINT_TOOLTIP,
    CENTER_TOOLTIP,
}

/// <summary>What a tooltip says, and where.</summary>
public sealed class TooltipData : IAuthoredRecord
{
    [Authored] public TooltipType tooltipType { get; set; }

    [Authored(Meaning = "What it points at")] public RectTransform? target { get; set; }

    [Authored(Meaning = "Key of the text in the hub's own tables")] public string textLocaleKey { get; set; } = "";

    [Authored(Meaning = "Below the target instead of above it")] public bool underSide { get; set; }

    [Authored(Meaning = "More room to the target; in the centre, how far above the middle")] public float offsetToObjectVertical { get; set; }
}

/// <summary>The hub's one tooltip.</summary>
public interface ITooltipService
{
    void CloseCurrentTooltip();

    bool IsTooltipActive(TooltipData data);

    bool AnyTooltipActive();

    void ShowNewTooltip(TooltipData data);

    void SetTooltip(Tooltip tooltip);
}

public sealed class TooltipService : ITooltipService
{
    private Tooltip? m_currentTooltip;

    public void CloseCurrentTooltip() => m_currentTooltip.OrNull()?.Hide();

    /// <summary>
    /// TooltipData is a class without its own equality, so this asks for the same instance; two
    /// records with equal text don't match.
    /// </summary>
    public bool IsTooltipActive(TooltipData data) => AnyTooltipActive() && m_currentTooltip!.data == data;

    public bool AnyTooltipActive() => m_currentTooltip.OrNull()?.Object.ActiveSelf == true;

    public void ShowNewTooltip(TooltipData data) => m_currentTooltip.OrNull()?.Show(data);

    /// <summary>
    /// The latest to register replaces the one before.
    /// </summary>
    public void SetTooltip(Tooltip tooltip) => m_currentTooltip = tooltip;
}
