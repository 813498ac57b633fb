namespace Ambervale.AdNetworkSDK.Mraid;

/// <summary>A bought page, made ready to speak with us.</summary>
internal static class MraidPage
{
    private const string ScriptTag = "<script src=\"mraid.js\"></script>";
    private const string BodyEnd = "</body>";

    public static string AddBridge(string html)
    {
        var script = $"<script  type=\"text/javascript\">{Resources.mraid}\n{Resources.closeSrc}</script>";
        // In the first place only: a page that is nothing but such places would grow until it fills the memory.
        if (html.IndexOf(ScriptTag, StringComparison.Ordinal) is >= 0 and var tag) return html.Remove(tag, ScriptTag.Length).Insert(tag, script);
        return html.IndexOf(BodyEnd, StringComparison.Ordinal) is >= 0 and var end ? html.Insert(end + BodyEnd.Length, "\n" + script) : html + script;
    }
}
