using AV.Q4.Client.Core.UI.GlobalMap;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>A button on the way over the map, which is opened again with its place chosen when home is loaded in the middle of it.</summary>
public sealed class GlobalMapPressButtonStep : PressButtonStep
{
    [Dependency] private IGlobalMapSelection globalMapSelection { get; set; } = null!;

    /// <summary>On the way to another place, the same buttons lead there.</summary>
    protected override bool isShown => base.isShown && globalMapSelection.selectedLocation?.serverId == passedPlace;

    public override void RestoreState(IReadOnlyList<BaseStep> steps)
    {
        TutorialRestoreHelper.OpenGlobalMap(windowManager);
        TutorialRestoreHelper.FindMarker(passedPlace)?.Select();
    }
}
