using System.Numerics;
using AV.Q4.Client.Core.UI.GlobalMap;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Choose a place on the map.</summary>
public sealed class LocationMapHighlightStep : HighlightedStep
{
    [Authored] private TutorialStepType m_stepType;
    [Authored(Meaning = "Server id of the place")] private int m_locationId;

    private MapMarker? m_mapMarker;

    public int locationId => m_locationId;

    public override TutorialStepType type => m_stepType;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    public override void Enter()
    {
        base.Enter();
        TutorialRestoreHelper.OpenGlobalMap(windowManager);
        m_mapMarker = TutorialRestoreHelper.FindMarker(m_locationId);
        m_mapMarker?.button?.Clicked.Add(OnPressButton);
        if (m_mapMarker?.Transform is RectTransform place)
        {
            visuals.highlight.Show(m_highlightSettings, place, Vector3.Zero);
            visuals.SetMask(true, place);
        }
        ShowHint();
    }

    public override void Exit()
    {
        m_mapMarker?.button?.Clicked.Remove(OnPressButton);
        visuals.highlight.Hide();
        visuals.SetMask(false, null);
        HideHint();
    }

    private void OnPressButton() => CompleteStep();
}
