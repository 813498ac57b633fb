namespace Ambervale.Lodestar.MVVM.Views.Clicker;

/// <summary>How the clicker writes the time that is left. What is over is left at zero.</summary>
internal static class Countdown
{
    public static string Hours(long seconds) => TimeSpan.FromSeconds(Math.Max(0, seconds)).ToString(@"hh\:mm\:ss");

    public static string Minutes(long seconds) => TimeSpan.FromSeconds(Math.Max(0, seconds)).ToString(@"mm\:ss");
}
