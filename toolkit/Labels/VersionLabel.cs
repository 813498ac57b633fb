/*
 * Writes the platform and the program's version into a label once, on waking.
 */
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client;

/// <summary>Shows which version this is, and for which platform.</summary>
public sealed class VersionLabel : Component
{
    private const string ANDROID_LABEL = "Android";
    private const string IOS_LABEL = "iOS";
    private const string UNKNOWN_LABEL = "Unknown";

    [Authored] private Label m_text = null!;

    /// <summary>
    /// Asked of the running system; whatever is neither Android nor iOS, such as a desktop, shows
    /// as "Unknown".
    /// </summary>
    private static string Platform =>
        OperatingSystem.IsAndroid() ? ANDROID_LABEL : OperatingSystem.IsIOS() ? IOS_LABEL : UNKNOWN_LABEL;

    protected override void OnWake() => m_text.Text = $"{Platform}: {Application.Version}";
}
