/*
 * Switches touch handling for a set of canvases that a component hands over when it wakes. Until
 * then the list is empty and switching does nothing; a later connector replaces the list.
 */
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.Helpers;

/// <summary>Lets the hub's canvases ignore touches for a while.</summary>
public static class BlockRaycastHelper
{
    private static List<Canvas> m_canvases = [];

    public static void SetCanvasGraphicRaycasts(List<Canvas> canvases) => m_canvases = canvases;

    /// <summary>
    /// Calls aren't counted: one call with true undoes any number with false.
    /// </summary>
    public static void SwitchAllRaycastsEnable(bool isEnabled)
    {
        foreach (var canvas in m_canvases)
        {
            if (canvas.IsAlive()) canvas.TakesHits = isEnabled;
        }
    }
}

/// <summary>Says which canvases those are.</summary>
public sealed class BlockRaycastsHelperConnector : Component
{
    [Authored] private List<Canvas> m_canvasList = [];

    protected override void OnWake() => BlockRaycastHelper.SetCanvasGraphicRaycasts(m_canvasList);
}
