/*
 * Applies an authored list of group switches when the component is enabled and again when it is
 * disabled. Both events go through Switch, which picks the action meant for that moment. The
 * objects themselves are known only to IUISwitchService, which gets one call per group.
 */
using Quarry.Engine;

namespace Ambervale.Lodestar.Services.UISwitchServices.Components;

public enum UIAction
{
    NONE,
    ACTIVATE,
    DEACTIVATE,
}

/// <summary>What happens to some groups when a screen comes and goes.</summary>
public sealed class UISwitchData : IAuthoredRecord
{
    [Authored] public List<UIElement> elements { get; set; } = [];

    [Authored(Meaning = "When the screen is shown")] public UIAction enableAction { get; set; }

    /// <summary>
    /// Nothing is undone by itself: a group activated on show stays on unless this says DEACTIVATE.
    /// </summary>
    [Authored(Meaning = "When it is hidden")] public UIAction disableAction { get; set; }
}

/// <summary>Shows and hides parts of the hub's frame along with its own object.</summary>
public sealed class UISwitchController : Component
{
    [Authored] private List<UISwitchData> m_switchDatas = [];

    private static IUISwitchService m_uiSwitchService => ServiceLocator.Get<IUISwitchService>();

    protected override void OnEnable() => Switch(static data => data.enableAction);

    protected override void OnDisable() => Switch(static data => data.disableAction);

    private void Switch(Func<UISwitchData, UIAction> choose)
    {
        // Entries apply in list order, so if two switch the same group the later one decides; NONE
        // leaves a group as it is.
        foreach (var data in m_switchDatas)
        {
            foreach (var group in data.elements)
            {
                if (choose(data) == UIAction.ACTIVATE) m_uiSwitchService.EnableElements(group);
                if (choose(data) == UIAction.DEACTIVATE) m_uiSwitchService.DisableElements(group);
            }
        }
    }
}
