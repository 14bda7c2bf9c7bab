/*
 * Starts one OnlineGame after another on the same RealServer and DeviceFolder, so that each game
 * finds what the one before it left on the device. Looked at are the marks of refused accounts,
 * the list of KnownPlayers with their pages, save files and preferences. Where a test sets the
 * server's Instead, its function may answer a request itself, and null leaves the request to the
 * server. Games are disposed before the next one starts on the folder, except where a test needs
 * just one.
 */
using System.Text.Json;
using BrindleCove.Framework.Backend.Services.UserService;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Support.Saves;

namespace BrindleCove.Tests.Framework.Backend;

/// <summary>What a device notes of the accounts that play on it.</summary>
public sealed class AccountNoteTests : IDisposable
{
    private readonly RealServer _server = new();
    private readonly DeviceFolder _device = new();

    public void Dispose()
    {
        _server.Dispose();
        _device.Dispose();
    }

    /// <summary>Else nobody could begin without a connection any more.</summary>
    [Theory]
    [InlineData("account-suspended")]
    [InlineData("account-locked")]
    public void An_account_that_may_play_again_is_no_longer_marked(string errorCode)
    {
        // Creates the account first, so that the refusal below meets one that this device already
        // knows.
        using (new OnlineGame(_server, _device.Path).UntilReady())
        {
        }
        // Refuses the token alone; all other requests get their usual answers.
        _server.Instead = request =>
            request.Url.EndsWith("/token", StringComparison.Ordinal) ? RealServer.Refusal(403, errorCode) : null;
        using (var refused = new OnlineGame(_server, _device.Path))
        {
            refused.Loop.RunUntil(() => IsMarked(refused));
        }

        _server.Instead = null;
        using (var again = new OnlineGame(_server, _device.Path).UntilReady()) Assert.False(IsMarked(again));
        // With the server gone nothing can lift a mark any more, so becoming ready here shows that
        // the device itself has forgotten it.
        _server.Stop();
        using var alone = new OnlineGame(_server, _device.Path);
        alone.Loop.RunUntil(alone.Data.IsReady);
    }

    /// <summary>As a search for viruses does, or a backup.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_login_succeeds_while_another_program_holds_the_note_of_who_plays(bool isNew)
    {
        if (!isNew) new OnlineGame(_server, _device.Path).UntilReady().Dispose();
        FileStream? holder = null;
        _server.Instead = request =>
        {
            // Opened at the first token request and held from then on. FileMode.Open needs an
            // existing file, so even a new player's note must be there by this time. The ??=
            // matters if another token request comes: a second opening would fail against
            // FileShare.None.
            if (request.Url.EndsWith("/token", StringComparison.Ordinal))
                holder ??= File.Open(Path.Combine(_device.Path, "Account.json"), FileMode.Open, FileAccess.Read, FileShare.None);
            return null;
        };
        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        // Let go before KnownPlayers is read. A holder of null would mean that no token was asked
        // for and nothing was tested.
        holder!.Dispose();
        Assert.Equal(game.Users.GetWispAppUID(), Assert.Single(KnownPlayers.All).PlayerId);
    }

    /// <summary>Whoever has no page gets back into a lost store only on their own device, and is deleted with it.</summary>
    [Fact]
    public void Only_who_has_joined_more_than_this_device_has_a_page()
    {
        using (var other = new OnlineGame(_server, _device.Path).UntilReady())
            other.Users.ChangeWispUniqueIdentifier(UserManager.GenerateRandomString());
        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        var id = game.Users.GetWispAppUID();
        Assert.Equal((2, ""), (KnownPlayers.All.Count, WithPage()));

        game.Users.UserDetail = Details("1.anon");
        Assert.Equal("", WithPage());
        game.Users.UserDetail = Details("1.anon", "1.ggs");
        Assert.Equal(id, WithPage());
        // The same identity "1.ggs" is now noted for the other player. As WithPage lists everyone
        // with a page, the comparison also shows that the first one has lost theirs.
        var next = KnownPlayers.All.Single(player => player.PlayerId != id).PlayerId;
        KnownPlayers.NotePage(next, "1.ggs");
        Assert.Equal(next, WithPage()); // it has gone over to them

        UserDetailsResponse Details(params string[] identities) => new()
        {
            apps = [new() { appuid = id }],
            vendors = [.. identities.Select(identity => new UserVendor { vuid = identity })],
        };
    }

    /// <summary>The number of one who stays may be the end of theirs.</summary>
    [Fact]
    public void Nothing_of_a_deleted_player_passes_for_that_of_another()
    {
        var saves = Path.Combine(_device.Path, "PelkoSave");
        using var game = new OnlineGame(_server, _device.Path).UntilReady();
        var (users, id) = (game.Users, game.Users.GetWispAppUID());
        // The other id is this player's without its first character: 12345 would give 2345. The
        // file name 12345_data.json then ends with 2345_data.json, and a comparison by endings
        // would confuse the two.
        var other = new KnownPlayer("other", id[1..], HasPage: true);
        // Written straight into the store under the key that belongs to the player's mark, as this
        // player never signs in here.
        UserProtectionHelper.Keep("player." + KnownPlayers.MarkOf(other.UniqueId), JsonSerializer.Serialize(other));
        game.SetLevel(3);
        game.Data.Save();
        File.WriteAllText(Path.Combine(saves, $"{other.PlayerId}_data.json"), "theirs");
        // The save must have reached the disk, or its absence at the end would prove nothing.
        game.Loop.RunUntil(() => File.Exists(Path.Combine(saves, $"{id}_data.json")));

        users.OptOutUser();
        Contexts.DestroyAll();
        users.ResetOptOut();
        Assert.Equal([$"{other.PlayerId}_data.json"], Directory.GetFiles(saves).Select(path => Path.GetFileName(path)!));
    }

    [Fact]
    public void What_is_kept_for_a_player_follows_them_to_another_identity()
    {
        using var game = new SavedGame().Start();
        Preferences.Set("Muted", "[5]"); // where all players of a computer once had their things
        Preferences.Set("Seen", 3);
        var mine = game.Get<PlayerPreferences>();
        // Values without an owner are taken over by the player who reads them.
        Assert.Equal(("[5]", 3), (mine.GetText("Muted"), mine.GetInt("Seen")));

        PlayerPreferences.HandOver(KnownPlayers.MarkOf(game.User.GetWispUniqueIdentifier()), "new");
        Assert.Equal(("[5]", 3), (Preferences.GetText("Muted@new"), Preferences.GetInt("Seen@new")));
        // Handing over moves the values, and the old common ones must not be picked up a second
        // time.
        Assert.False(mine.Has("Muted") || mine.Has("Seen"));
    }

    /// <summary>
    /// Ids parted by blanks, "" if nobody has a page; two pages would thus never equal a single id.
    /// </summary>
    private static string WithPage() =>
        string.Join(' ', KnownPlayers.All.Where(player => player.HasPage).Select(player => player.PlayerId));

    /// <summary>
    /// The two error codes of the test lead to different marks, so either counts.
    /// </summary>
    private static bool IsMarked(OnlineGame game) => game.Users.IsLocalUserBanned() || game.Users.IsLocalUserLocked();
}
