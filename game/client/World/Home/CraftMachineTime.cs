namespace AV.Q4.Client.Core.Craft;

/// <summary>The clock of a running craft, the same wherever it is shown.</summary>
public static class CraftMachineTime
{
    // A last second that is still running shows as a second.
    private static readonly TimeSpan s_rounding = TimeSpan.FromSeconds(0.5);

    public static string FormatTimeLeft(this IReadOnlyCraftMachine machine) => (machine.timeLeft + s_rounding).FormatTimeLong();
}
