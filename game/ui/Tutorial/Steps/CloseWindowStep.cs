namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Close a window. After a restart it is closed already.</summary>
public sealed class CloseWindowStep : PressButtonStep
{
    public override bool isDone => !isShown;
}
