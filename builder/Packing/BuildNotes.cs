using System.ComponentModel;
using System.Diagnostics;
using System.Text;
using Quarry.Engine;

namespace Quarry.Builder.Packing;

/// <summary>The text "BuildInfo" tells the game from what it was built, so that a log that somebody sends says it, too.</summary>
internal sealed record BuildNotes(string Revision, string Number)
{
    /// <summary>Empty where the source has no history, such as in an archive.</summary>
    public static BuildNotes Of(string source) => new(Ask(source, "rev-parse", "--short", "HEAD"), Ask(source, "rev-list", "--count", "HEAD"));

    public ContentFile Write() => new("BuildInfo", ".txt", Encoding.UTF8.GetBytes($"""
        m_bundleIdentifier = {Application.Identifier}
        m_bundleVersion = {Application.Version}
        m_sourceCodeVersion = {Revision}
        m_buildNumber = {Number}
        m_buildTimestamp = {DateTime.UtcNow.ToFileTimeUtc()}
        """));

    private static string Ask(string source, params string[] question)
    {
        try
        {
            using var git = Process.Start(new ProcessStartInfo("git", ["-C", source, .. question]) { RedirectStandardOutput = true, RedirectStandardError = true })!;
            var answer = git.StandardOutput.ReadToEnd().Trim();
            git.WaitForExit();
            return git.ExitCode == 0 ? answer : "";
        }
        catch (Win32Exception)
        {
            return "";
        }
    }
}
