using Quarry.Engine.Files;

namespace Ambervale.Analytics;

/// <summary>The id that the server gave the user, kept across starts. Empty until there is one.</summary>
internal sealed class UserManager(string prefix)
{
    private readonly string m_key = prefix + "_dmp_user_id";
    private string m_userId = Preferences.GetString(prefix + "_dmp_user_id");

    public string GetUserId() => m_userId;

    public void TrySaveUserId(string? userId)
    {
        if (userId == null || userId == m_userId) return;
        m_userId = userId;
        Preferences.Set(m_key, userId);
        Preferences.Save();
    }
}
