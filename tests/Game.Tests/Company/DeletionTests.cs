/*
 * Lets several people play on one device, deletes one of them and looks for what is left. Traces
 * lists the file paths and preferences that name a player; the tests take it before a deletion to
 * prove there was something to find, and again afterwards. The first test deletes Tobo and then
 * brings Maren's game back from her page. The second deletes whoever took over Maren's page, and
 * expects her traces to go too.
 */
using BrindleCove.Framework.Backend.Logs;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Accounts;
using BrindleCove.Game.Shop.Payments.Store;
using static BrindleCove.Game.Tests.Company.BookPlayer;

namespace BrindleCove.Game.Tests.Company;

/// <summary>Several have played at one machine, and one of them has their game deleted.</summary>
public sealed class DeletionTests
{
    /// <summary>Of them nothing stays, and of the others everything, also what isn't in any save.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_has_themselves_deleted_takes_nobody_along(bool quits)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var coins = new Dictionary<string, int>();
        Call(game, "Maren");
        Earn(game, coins, 1000);
        game.CloseFor(86_400);
        game.Get<CompanySwitch>().IsOn = true;
        // Noted looks up whoever is playing now, so Maren has to be noted before somebody else
        // begins.
        var (maren, pebbles) = (Noted(), game.Get<IStore>().Pocket!.Count);
        LetSomebodyElseBegin(game);
        game.Enter();
        Call(game, "Tobo");
        // Set while Tobo plays, but it belongs to the device: it must still be 0.5 after his
        // deletion.
        game.Get<SoundManager>().SoundVolume = 0.5f;
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        game.Get<DataManager>().Save();
        game.Seconds(1);
        var tobo = Noted();
        // Both players get the same kinds of leftovers, a given-up game and an unsent log, so that
        // one run shows the one set going and the other staying.
        foreach (var player in (KnownPlayer[])[maren, tobo])
        {
            Assert.True(GivenUpGames.Keep(new Dictionary<string, SerializableData>(), player.PlayerId));
            var unsent = new LogCollection { accessLogs = [new() { playerId = player.Number }] };
            var file = $"FirehoseLogger/Log_{player.Number:D10}.json";
            // The number is padded to ten digits, so 42 gives Log_0000000042.json. Traces still
            // finds it, as it looks for the number anywhere in the path.
            Assert.True(JsonSupport.Save(file, unsent));
            File.SetLastWriteTimeUtc(Files.FullPath(file), Time.UtcNow); // old ones go by themselves
        }

        // Traces can't find this log by a name, so it gets a check of its own. It has to go
        // because it may tell of either player.
        const string Log = FileLogger.Folder + "/of-both.log";
        Files.WriteText(Log, "Somebody reached level 4"); // it names nobody
        File.SetLastWriteTimeUtc(Files.FullPath(Log), Time.UtcNow);
        // Kept for comparison: afterwards Maren may have new traces, but none of these may be
        // missing.
        var ofMaren = Traces(maren);
        Assert.NotEmpty(Traces(tobo));
        Assert.True(IsStoreNoted(maren));

        game.Get<UserManager>().RequestUserDeletion(null, () => { }, _ => { });
        game.RunUntil(() => game.Get<UserManager>().IsUserOptOut());
        // Closing the game and starting a new one from the popup are two ways out of a deletion,
        // and both must leave the same result.
        if (quits) game.CloseFor(1); // with it goes what this device has of them
        else
        {
            var popup = game.Get<PopupManager>().Show<OptOutPopup>()!;
            game.Seconds(1);
            popup.StartNewGameButton.OnSubmit();
            game.RunUntil(() => game.IsShown("ConsentPopup"));
            game.Seconds(1);
            game.TapIn("ConsentPopup", "Button");
            game.RunUntil(() => game.IsShown("PlayButton"), 60);
            Assert.True(game.IsShown("SaveProgressButton")); // Maren looks for her page
            game.Enter();
        }

        Assert.Empty(Traces(tobo));
        Assert.False(File.Exists(Files.FullPath(Log)));
        Assert.Null(KnownPlayers.Find(KnownPlayers.MarkOf(tobo.UniqueId)));
        Assert.Empty(ofMaren.Except(Traces(maren)));
        Assert.Equal((true, false), (IsStoreNoted(maren), IsStoreNoted(tobo)));
        Assert.Equal(0.5f, game.Get<SoundManager>().SoundVolume);

        game.RunUntil(() => game.Get<UserManager>().PelkoStatus == PelkoStatus.Online, 20);
        // Single also checks that just one page is offered, so Tobo's must be gone from the book
        // as well.
        var page = game.OpenHarbourBook().Lines.Single(line => line.Object.ActiveInHierarchy);
        Assert.Equal("Maren", page.NameText.Text);
        // Choosing the cloud game makes the game leave the main scene and load again, hence the
        // wait before entering.
        game.OpenPage(page).ChooseCloudButton.OnSubmit();
        Accept(game);
        game.RunUntil(() => !game.IsInMainScene, 30);
        game.Enter();
        Assert.Equal(("Maren", coins["Maren"], pebbles, true),
            (NameOf(game), game.Count(ExchangeType.Score, ScoreType.Coin), game.Get<IStore>().Pocket!.Count,
                game.Get<CompanySwitch>().IsOn));

        // Store accounts are noted under keys that end with "@" and the player's mark, so the end
        // of the key tells whose it is.
        static bool IsStoreNoted(KnownPlayer player) => JsonSupport.LoadFromPersistent<Dictionary<string, string>>("Account.json").Keys
            .Any(key => key.EndsWith("@" + KnownPlayers.MarkOf(player.UniqueId), StringComparison.Ordinal));
        KnownPlayer Noted() => KnownPlayers.Find(KnownPlayers.MarkOf(game.Get<UserManager>().GetWispUniqueIdentifier()))!;
    }

    /// <summary>Nobody could come back to it any more.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_game_whose_page_has_gone_to_another_goes_with_that_one(bool isAnswerLost, bool closes)
    {
        using var line = new BadLine();
        using var game = line.Start();
        LetTwoBegin(game);
        // Maren is the one of the two who isn't playing at the moment.
        var maren = KnownPlayers.All.Single(player => player.PlayerId != game.Get<UserManager>().GetWispAppUID());
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        // The first deletion is the counter-check: it removes the current player, and Maren's
        // traces must survive it. Only after her page is taken may the second one remove them.
        Delete();
        Assert.NotEmpty(Traces(maren));

        // With a lost answer, TakePage gets a callback by which it can turn the loss of answers on
        // and off.
        TakePage(game, "Maren", isAnswerLost ? isOn => line.LosesAnswers = isOn : null, closes);
        Delete();
        Assert.Empty(Traces(maren));

        void Delete()
        {
            game.Get<UserManager>().RequestUserDeletion(null, () => { }, _ => { });
            game.RunUntil(() => game.Get<UserManager>().IsUserOptOut());
            // The restart completes the deletion, and the wait leaves the next player online for
            // the step that follows.
            game.CloseFor(1);
            game.RunUntil(() => game.Get<UserManager>().PelkoStatus == PelkoStatus.Online, 20);
        }
    }

    /// <summary>Files and preferences that name them.</summary>
    private static string[] Traces(KnownPlayer player)
    {
        // A player may be named by number, by unique id or by the mark made from it, and one match
        // is enough.
        string[] names = [$"{player.Number}", player.UniqueId, KnownPlayers.MarkOf(player.UniqueId)];
        // Paths are taken relative to the data folder, so that the folder's own location can't
        // match. File contents are not searched, just paths and preferences.
        return [.. Directory.GetFiles(Files.DataFolder, "*", SearchOption.AllDirectories)
            .Select(path => Path.GetRelativePath(Files.DataFolder, path)).Concat(Preferences.All().Select(entry => $"{entry}"))
            .Where(text => names.Any(name => text.Contains(name, StringComparison.Ordinal)))];
    }
}
