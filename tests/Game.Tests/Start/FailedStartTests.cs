/*
 * Lets starts fail in different ways and checks which window the player gets and what its button
 * does. The failures are refused tokens, unreadable saves, lost tables, files held by another
 * program and a version that is too old. Refusals come from RefuseToken, which the interceptors
 * call for each request, often behind a captured flag that a test switches while the game runs.
 * Such a flag must be set before CloseFor or before the tap that tries again, since the token is
 * requested during the start that follows. The waits after a window appears leave time for a
 * second, unwanted one to come up.
 */
using System.Text;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Live.Tides;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Shop.Offers.Chain;
using BrindleCove.Game.Start.Preloading;
using BrindleCove.Game.Tests.Live.Islands;

namespace BrindleCove.Game.Tests.Start;

/// <summary>Whoever can't get in reads so, and is left with a way out.</summary>
public sealed class FailedStartTests
{
    /// <summary>They began from the copy here, so they may close the notice. What they could play with can't be read, though.</summary>
    /// <param name="mayRestart">Whoever runs the backend may forbid it. Then the game can only end.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_has_closed_the_notice_of_a_refusal_still_hears_that_their_save_is_lost(bool mayRestart)
    {
        // The first start must be let in, so that there is a save both here and in the cloud. The
        // refusal begins only with the next start.
        var refuses = false;
        using var game = TestGame.Start(options =>
        {
            options.Settings["IsRestartEnabled"] = $"{mayRestart}";
            options.Interceptor = request => refuses ? RefuseToken(request, "else") : null;
        });
        game.Seconds(100); // the cloud has it
        refuses = true;
        game.CloseFor(10, enters: false);
        // The refusal keeps the cloud copy out of reach, so these three steps take away what is
        // left on the device. Single throws unless exactly one file is there, so the test can't
        // spoil one of several saves and go on with another.
        Preferences.Delete("Pelko.LocalStorage.PlayerSave");
        Directory.Delete(JsonSupport.GetPersistentFilePath("LastSession"), recursive: true);
        File.WriteAllText(Directory.GetFiles(JsonSupport.GetPersistentFilePath("PelkoSave")).Single(), "no save");
        game.RunUntil(() => game.IsShown(nameof(ConfirmationPopup)));
        game.Seconds(5);
        // Without permission to restart there is no question whether to try again. The window that
        // follows has a button that ends the game.
        if (!mayRestart)
        {
            game.RunUntil(() => game.IsShown(nameof(NoConnectionPopup)));
            game.TapIn(nameof(NoConnectionPopup), "Button");
            game.Frames(1);
            Assert.True(QuitHelper.GetInstance().IsQuitting);
            return;
        }

        game.TapIn(nameof(ConfirmationPopup), "Button");
        // The notice of the refusal and the question about the lost save are both a
        // ConfirmationPopup, so IsShown can't tell them apart. The type of the data can.
        game.RunUntil(() => Scenes.First<ConfirmationPopup>()?.Data is NoConnectionQuestion);
        game.Seconds(2);

        // This has to come before the tap. The new start asks for a token again and would be
        // refused once more.
        refuses = false;
        game.TapIn(nameof(ConfirmationPopup), "Button"); // try again
        game.RunUntil(() => game.IsShown("PlayButton"), maxSeconds: 60);
    }

    /// <summary>
    /// The code decides for 403, while 451 leads to the opt-out notice with a code that means
    /// nothing special. The last value tells whether the device already knows of the ban before the
    /// backend speaks of it.
    /// </summary>
    [Theory]
    [InlineData(403, "account-suspended", nameof(BannedPopup), false)]
    [InlineData(403, "account-suspended", nameof(BannedPopup), true)]
    [InlineData(451, "else", nameof(OptOutPopup), false)]
    public void Whom_the_backend_sends_away_is_told_so_once(int status, string code, string notice, bool isKnownHere)
    {
        // Whoever is to be banned on the device must get in first, so the refusal waits until
        // BanLocalUser has run. In the other cases the very first token is refused.
        var refuses = !isKnownHere;
        using var game = TestGame.Start(options =>
            (options.Enters, options.Interceptor) = (isKnownHere, request => refuses ? RefuseToken(request, code, status) : null));
        if (isKnownHere)
        {
            game.Get<UserManager>().BanLocalUser();
            refuses = true;
            game.CloseFor(1, enters: false);
        }

        game.RunUntil(() => game.IsShown(notice));
        game.Seconds(5);
        // A general window about a failed start would tell them a second time, and less clearly.
        Assert.False(game.IsShown(nameof(ConfirmationPopup)));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The reason is a part of the title's key: 403 with "account-locked" must lead to
    /// "ui.popup.confirmation.user.locked.title", 403 with another code to "refused", and a 500 to
    /// "no.connection", as if the server couldn't be reached.
    /// </summary>
    [Theory]
    [InlineData(403, "account-locked", "user.locked")]
    [InlineData(403, "else", "refused")]
    [InlineData(500, "else", "no.connection")] // only the loading screen speaks of it
    public void Whoever_cannot_begin_reads_why_in_a_single_window(int status, string code, string reason)
    {
        using var game = TestGame.Start(options =>
            (options.Enters, options.Interceptor) = (false, request => RefuseToken(request, code, status)));
        game.RunUntil(() => game.IsShown(nameof(ConfirmationPopup)), maxSeconds: 60);
        game.Seconds(5);
        Assert.Equal($"ui.popup.confirmation.{reason}.title", Scenes.First<ConfirmationPopup>()!.Data.Title);
        // A second window could wait behind the open one, where a look at the screen wouldn't find
        // it. So the queue is asked as well.
        Assert.False(Scenes.First<PopupManager>()!.IsInQueue<ConfirmationPopup>());
    }

    /// <param name="table">The first is missed before the island is loaded, the others while that stands behind the loading screen.</param>
    [Theory]
    [InlineData("Settings")]
    [InlineData("StoryQuests")]
    [InlineData("MapSideQuests")]
    [InlineData("FarmBuildings")]
    [InlineData("RanchItems")]
    [InlineData("RewardPacks")]
    public void Whoever_has_lost_files_of_the_game_itself_reads_so_instead_of_waiting_for_ever(string table)
    {
        // The table is overwritten in the content of this game before it starts, so the loss is
        // there from the first moment.
        using var game = TestGame.Start(options =>
            (options.Enters, options.Content) = (false, content => content.Add("collections", new() { [table] = "" })));
        game.RunUntil(() => game.IsShown(nameof(ConfirmationPopup)), maxSeconds: 60);
        game.Seconds(5);
        Assert.Equal("ui.popup.confirmation.damaged.title", Scenes.First<ConfirmationPopup>()!.Data.Title);
        Assert.False(App.IsInHurry);

        game.TapIn(nameof(ConfirmationPopup), "Button");
        game.Frames(1);
        Assert.True(QuitHelper.GetInstance().IsQuitting);
    }

    /// <summary>The file may be damaged, or another program holds it for a moment.</summary>
    [Theory]
    [InlineData("MapSideQuests", WispDataConstants.WISPDATA_KEYWORD_SIDEQUESTSBYMAP)]
    [InlineData("ChainOffers", WispDataConstants.WISPDATA_KEYWORD_CHAINOFFER)]
    [InlineData("CascadeEvents", WispDataConstants.WISPDATA_KEYWORD_MERGEGAME)]
    [InlineData("EventInfoCollection", WispDataConstants.WISPDATA_KEYWORD_EVENTGROUP)]
    [InlineData("PeriodicQuestEvents", WispDataConstants.WISPDATA_KEYWORD_PERIODICQUESTEVENT)]
    [InlineData("FarmBuildings", WispDataConstants.WISPDATA_KEYWORD_FARMSBYMAP)]
    public void One_start_without_a_table_takes_nothing_from_the_player(string table, string record)
    {
        // The callback below fills this during the start. The test keeps the same folder in hand
        // and can take a table away and put it back between two starts.
        TestContent content = null!;
        using var game = IslandVisit.Start(options =>
        {
            (options.Later, options.Level, options.WantsGemOffers) = (IslandTime.SecondsTo(1), 30, true);
            options.Content = copy => (content = copy).ChangeTable("ChainOffers", offers =>
            {
                var offer = offers["ChainOfferData"]![0]!;
                offer["Duration"] = offer["Interval"]!.GetValue<int>(); // it is always there
            });
        });
        BeginEverything(game);
        // The state to compare with is read after a normal restart. It has then been saved and
        // loaded once, just like the state at the end, so only the start without the table can
        // make a difference.
        game.CloseFor(60);
        var before = Read();

        // The text is kept to be put back unchanged. With another table at the last start, a
        // difference in the record could come from the table itself.
        var whole = File.ReadAllText(Path.Combine(content.Folder, "collections", table + ".json"));
        content.Add("collections", new() { [table] = "" });
        game.CloseFor(60, enters: false);
        // Both ways are allowed: the game may do without the table or say that it is damaged. What
        // counts is that it comes to an end, and that the 20 seconds after it write nothing
        // harmful into the save.
        game.RunUntil(() => game.IsShown("PlayButton") || game.IsShown(nameof(ConfirmationPopup)), maxSeconds: 60); // nobody waits for ever
        game.Seconds(20);
        content.Add("collections", new() { [table] = whole });
        game.CloseFor(60);
        Assert.Equal(before, Read());
        Assert.Empty(game.Errors);

        // The whole record is compared as text, so a change in any serialized value is found
        // without naming the values here.
        string Read() => JsonSupport.Serialize(game.Get<DataManager>().GetData<SerializableData>(record));
    }

    /// <summary>Such as a backup that hangs. To go on without the file could cost them their game.</summary>
    [Theory]
    [InlineData("Account.json")]
    [InlineData("XML/CommittedExchanges_[player].json")]
    public void Whose_files_another_program_holds_reads_so_until_it_lets_go(string file)
    {
        using var game = TestGame.Start();
        // The player's id is part of one file name. It has to be asked for while the game runs,
        // before the start that is to fail.
        var path = JsonSupport.GetPersistentFilePath(file.Replace("[player]", game.Get<UserManager>().GetWispAppUID()));
        // FileShare.None keeps the game from opening the file for as long as this block lasts.
        // OpenOrCreate also covers a file that hasn't been written yet.
        using (File.Open(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None))
        {
            game.CloseFor(10, enters: false);
            game.RunUntil(IsTold);
            game.Seconds(20);
            Assert.True(IsTold());
        }

        // Nothing is tapped and nothing restarted here: the waiting start must notice by itself
        // that the file is free again.
        game.RunUntil(() => game.IsShown("PlayButton"), maxSeconds: 60);
        Assert.False(IsTold());

        // The loading screen tells of it in its own text, not in a window. Before that screen
        // exists the pattern simply gives false.
        static bool IsTold() => Scenes.First<PreloaderView>() is { LoadingText.Object.ActiveInHierarchy: true };
    }

    [Fact]
    public void Whoever_needs_a_newer_version_may_read_that_in_peace_and_leave()
    {
        using var game = TestGame.Start(options =>
            (options.Enters, options.Settings["versionCheckGgl"]) = (false, """{"minVer":"99.0.0"}"""));
        game.RunUntil(() => game.IsShown(nameof(VersionUpdatePopup)));
        game.Seconds(5);
        Assert.False(App.IsInHurry); // the processor would work for nothing
        game.Tap("QuitButton");
        game.Frames(1);
        Assert.True(QuitHelper.GetInstance().IsQuitting);
    }

    /// <summary>Whatever a table could cost them.</summary>
    private static void BeginEverything(TestGame game)
    {
        // The comparison proves something only if the records hold progress that could be lost. So
        // side quests, chain offers, the merge event, periodic quests and farms are all moved on
        // here, and the assertion makes sure that an event is really running.
        game.Get<IMapSideQuestManager>().GetMapSideQuestsModel("GardensOfGold")!.MapSideQuestModels[0].TaskModels[0].AddProgress(3);
        game.Get<ChainOfferManager>().UpdateLastStageIndex(2);
        Assert.NotNull(game.Get<MergeEventManager>().GetActiveEvent());
        game.Get<DataManager>().SetData(WispDataConstants.WISPDATA_KEYWORD_MERGEGAME,
            new WispMergeGameData { IsInitial = 1, CompletedOrderCount = 5 });
        IslandVisit.FinishJobs(game, 3);
        game.Get<PeriodicQuestManager>().GetActiveUnfinishedQuests()[0].TaskModels[0].AddProgress(1);
        // A finished bed on the first island gives the farm record something that the lost
        // building table would have to explain.
        var bed = new FarmModel("bed", new(12, 80), BuildingTypeConstants.FARMBED);
        (bed.ResourceItemType, bed.State) = (FarmRecipe.StarterCrop, FarmState.Complete);
        game.Get<IFarmManager>().AddFarmModel(bed, MapTypeHelper.BaseMapIndex);
    }

    /// <summary>
    /// Answers only requests for a token and gives null for others, which lets them pass. With
    /// three dollar signs only {{{code}}} is filled in and the other braces stay as they are, so
    /// "else" becomes {"status":"error","error":{"code":"else"}}.
    /// </summary>
    private static HttpAnswer? RefuseToken(HttpRequest request, string code, int status = 403) =>
        request.Url.EndsWith("/token", StringComparison.Ordinal)
            ? new(HttpEnd.Finished, status, "", Encoding.UTF8.GetBytes($$$"""{"status":"error","error":{"code":"{{{code}}}"}}"""),
                new Dictionary<string, string> { ["X-Gateway-Version"] = "1" })
            : null;
}
