/*
 * Checks what a start makes of preferences that an earlier run left in the same device folder. The
 * tests play one OnlineGame until it is ready, alter Preferences while it still runs, dispose it
 * and start a second one on the same path.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Support.Saves;

namespace BrindleCove.Tests.Framework.Backend;

/// <summary>What another build of the game has left in the preferences.</summary>
public sealed class FormerBuildTests : IDisposable
{
    private readonly RealServer _server = new();
    private readonly DeviceFolder _device = new();

    public void Dispose()
    {
        _server.Dispose();
        _device.Dispose();
    }

    [Theory]
    [InlineData("Test", true)]
    [InlineData("Release", false)]
    public void An_identity_counts_only_in_the_environment_it_belongs_to(string environment, bool counts)
    {
        string id;
        using (var before = new OnlineGame(_server, _device.Path).UntilReady())
        {
            id = before.Users.GetWispUniqueIdentifier();
            // With "Test" the next start must keep the identity, with "Release" it must come up
            // with another.
            Preferences.Set("DevelopmentPlatform", environment);
        }

        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        Assert.Equal(counts, id == game.Users.GetWispUniqueIdentifier());
    }

    /// <summary>It may need settings that the last version didn't know.</summary>
    [Theory]
    [InlineData(0, "known")]
    [InlineData(-1, null)]
    public void An_update_without_the_backend_begins_with_the_settings_that_ship_with_it(int versionsSince, string? former)
    {
        using (new OnlineGame(_server, _device.Path).UntilReady())
        {
            Preferences.Set("WispSettings", """{"OfTheLastVersion":"known"}""");
            // An offset of -1 marks the copy as kept by a version one lower, and then its setting
            // must be gone.
            Preferences.Set("WispSettingsVersion", VersionHelper.getGameVersion() + versionsSince);
        }

        // Without a server no newer settings can arrive, so the value read below can only come
        // from the kept copy or from what ships with the game.
        _server.Stop();
        using var game = new OnlineGame(_server, _device.Path);
        game.Loop.RunUntil(game.Users.IsReady);
        Assert.Equal(former, game.Users.getSettings("OfTheLastVersion"));
    }
}
