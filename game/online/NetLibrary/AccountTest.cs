/*
 * Lets a developer run the library's account calls one by one and read each outcome in a label.
 * The actions hand their question to Ask, which awaits it and shows the text. They share
 * m_manager, so a login made by one action counts for the next, which CountConfigs depends on.
 */
using Ambervale.Net.Auth.Profile;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Net;

/// <summary>For developers: an account on the chosen server, through the library alone.</summary>
public sealed class AccountTest : Component
{
    [Authored] private Label m_answer = null!;

    private NetworkManager m_manager = new(isRelease: true);

    [AuthoredAction]
    public void Create() =>
        Ask(async () => await m_manager.Authentication.CreateWithPlayerAndSaveTokens() ? "There is a new account" : "It was refused");

    [AuthoredAction]
    public void Login() => Ask(async () => await m_manager.Authentication.LoginWithMainToken() ? "Logged in" : "Nobody is known here");

    [AuthoredAction]
    public void CountConfigs() => Ask(async () =>
        await m_manager.LoadSettingsManifest("game", "none") is { } manifest
            ? $"{manifest.Manifest.Count} configs"
            : "Only for whoever is logged in");

    /// <summary>Those of "Network/TestUserProfiles" that belong to this server; the first one counts.</summary>
    [AuthoredAction]
    public void BecomeTestUser() => Ask(async () =>
    {
        // Both a failed load and a list without a user for the present server give null here and
        // end in the same answer.
        if (AuthenticationTestUserProfilesManager.Load()
            ?.Profiles.Find(p => p.NetworkProfile == m_manager.NetworkSettings.NetworkProfile) is not { } user)
        {
            return "This server has no test user";
        }
        user.IsActive = true;
        // Takes the place of the old manager for all later actions, even if the login that follows
        // is refused.
        m_manager = new NetworkManager(isRelease: false);
        return await m_manager.Authentication.LoginWithMainToken() ? user.Description : $"{user.Description} needs a token in the environment";
    });

    private void Ask(Func<Task<string>> question)
    {
        // The action returns without waiting for the answer. If two questions overlap, the label
        // ends up with the one that finishes last.
        Answer().Forget(this);

        async Task Answer() => m_answer.Text = await question();
    }
}
