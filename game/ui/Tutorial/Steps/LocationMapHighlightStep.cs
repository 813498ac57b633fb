/*
 * Asks the player to choose one place on the global map, framing its marker. It ends through
 * isDone, which looks at the selection in the level panel, so no Update is needed here.
 */
using System.Numerics;
using AV.Q4.Client.Core.UI.GlobalMap;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Choose a place on the map.</summary>
public sealed class LocationMapHighlightStep : HighlightedStep
{
    [Authored] private TutorialStepType m_stepType;

    public override TutorialStepType type => m_stepType;

    /// <summary>
    /// The panel must be active as well as show this place; a place already passed also counts as
    /// done.
    /// </summary>
    public override bool isDone => base.isDone
        || windowManager.FindWindow<MapLevelPanel>() is { isActive: true } panel && panel.selectedLocation?.serverId == passedPlace;

    public override TutorialStepType? wayBack =>
        windowManager.FindWindow<GlobalMapPanel>()?.IsOpened() == true ? null : TutorialStepType.FIRST_OPEN_MAP;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    public override void Enter()
    {
        base.Enter();
        // Without a marker for the place, the hint is shown with no frame.
        if (TutorialRestoreHelper.FindMarker(passedPlace)?.Transform is RectTransform place)
            visuals.highlight.Show(m_highlightSettings, place, Vector3.Zero);
        ShowHint();
    }

    public override void Exit()
    {
        visuals.highlight.Hide();
        HideHint();
    }
}
