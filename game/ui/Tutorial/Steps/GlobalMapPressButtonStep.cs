namespace AV.Q4.Client.Core.Tutorial;

/// <summary>A button on the way over the map, which is opened again with its place chosen when home is loaded in the middle of it.</summary>
public sealed class GlobalMapPressButtonStep : PressButtonStep
{
    public override void RestoreState(IReadOnlyList<BaseStep> steps)
    {
        TutorialRestoreHelper.OpenGlobalMap(windowManager);
        if (steps.OfType<LocationMapHighlightStep>().FirstOrDefault() is { } choice) TutorialRestoreHelper.FindMarker(choice.locationId)?.Select();
    }
}
