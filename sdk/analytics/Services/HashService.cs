using System.Text;

namespace Ambervale.Analytics;

/// <summary>Keeps a text from being read at a glance. It protects nothing.</summary>
internal static class HashService
{
    public static string GetStrXorHash(string text) =>
        Convert.ToBase64String([.. Encoding.UTF8.GetBytes(text).Select(b => (byte)(b ^ AnalyticsBuildSettings.Current.Scrambling))]);
}
