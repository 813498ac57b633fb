namespace Ambervale.AdNetworkSDK.Mraid;

/// <summary>A bought page, made ready to speak with us.</summary>
internal static class MraidPage
{
    private const string ScriptTag = "<script src=\"mraid.js\"></script>";
    private const string BodyEnd = "</body>";

    public static string AddBridge(string html)
    {
        var script = $"<script  type=\"text/javascript\">{Resources.mraid}\n{Resources.closeSrc}</script>";
        if (html.Contains(ScriptTag)) return html.Replace(ScriptTag, script);
        return html.Contains(BodyEnd) ? html.Replace(BodyEnd, $"{BodyEnd}\n{script}") : html + script;
    }
}
