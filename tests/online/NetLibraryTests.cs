/*
 * Tests the login, the settings and the config loading of the networking library against the
 * fixture's servers. Login profiles are stored under a server name, so a second `NetworkManager`
 * with the same name plays the part of a restarted game, and one with another name starts without
 * a player. The repository tests write files into the fixture's folders and look at what
 * `DataRepository` makes of them.
 */
using System.IO.Compression;
using Ambervale.Net;
using Ambervale.Net.Auth.Profile;
using AV.Q4.Server.MetaServerNet;
using Game;
using Quarry.Engine.Files;

namespace Quarry.Online.Tests;

public sealed class NetLibraryTests : IDisposable
{
    private readonly ServicesFixture m_services = new();

    public void Dispose() => m_services.Dispose();

    [Fact]
    public void A_stored_profile_logs_in_again_after_a_restart()
    {
        var manager = Create("live");
        // Without a login there is no manifest. The same call succeeds below, once the manager has
        // logged in.
        Assert.Null(ServicesFixture.Run(() => manager.LoadSettingsManifest("client", "json")));
        Assert.True(ServicesFixture.Run(manager.Authentication.CreateWithPlayerAndSaveTokens));
        var player = manager.AuthenticationProfile.PlayerId;

        manager = Create("live");
        // The new manager knows the player from the stored profile, but counts as logged in only
        // after `LoginWithMainToken`.
        Assert.Equal((player, false), (manager.AuthenticationProfile.PlayerId, manager.Authentication.Authenticated));
        Assert.True(ServicesFixture.Run(manager.Authentication.LoginWithMainToken));
        Assert.NotNull(ServicesFixture.Run(() => manager.LoadSettingsManifest("client", "json")));
        Assert.Equal([player!], ServicesFixture.Run(manager.Authentication.GetAccountsForMainToken)![0].Players!.Keys);

        Assert.Null(Create("other").AuthenticationProfile.PlayerId);
        AuthenticationDataPrefsStorageProfileUtils.RemoveSavedProfile("live");
        Assert.Null(Create("live").AuthenticationProfile.PlayerId);
    }

    [Fact]
    public void Unreadable_profiles_and_refusals_are_answers()
    {
        // Must be stored before `Create`, because a new manager takes up the saved profile.
        Preferences.Set(AuthenticationDataPrefsStorageProfileUtils.AUTHENTICATION_DATA, "{ damaged");
        var manager = Create("live");
        Assert.False(ServicesFixture.Run(() => manager.Authentication.Login("mainToken", "unknown")));
        Assert.False(manager.Authentication.Authenticated);
    }

    [Fact]
    public void The_repository_fetches_what_changed()
    {
        AtomicFile.Write(Path.Combine(m_services.ConfigPath, "Sounds.json"), "[1]");
        ServicesFixture.Run(() => DataRepository.UpdateManifest(""));
        Assert.Equal("[1]", DataRepository.DataCache["Sounds"].m_json);

        AtomicFile.Write(Path.Combine(m_services.ConfigPath, "Sounds.json"), "[2]");
        // An update from this address leaves the cache at "[1]", although the file already says
        // "[2]". The update after it brings the change.
        ServicesFixture.Run(() => DataRepository.UpdateManifest("http://configs.example/get-settings-manifest"));
        Assert.Equal("[1]", DataRepository.DataCache["Sounds"].m_json);
        ServicesFixture.Run(() => DataRepository.UpdateManifest(""));
        Assert.Equal("[2]", DataRepository.DataCache["Sounds"].m_json);
    }

    [Fact]
    public void Packed_configs_arrive_unpacked()
    {
        // The block closes the file before it is asked for; until then the gzip data would be
        // incomplete. The text comes back as indented JSON on three lines, not as the bytes that
        // were packed.
        using (var file = new GZipStream(File.Create(Path.Combine(m_services.MediaPath, "Sounds.gzip")), CompressionMode.Compress)) file.Write("[1]"u8);
        Assert.Equal("[\n  1\n]", ServicesFixture.Run(() => DataRepository.LoadObject("https://media.quarry.test/Sounds.gzip"))!.m_json);
    }

    private static NetworkManager Create(string server) =>
        new(new NetworkManagerContext(networkSettings: new NetworkSettings("https://game.quarry.test", server)));
}
