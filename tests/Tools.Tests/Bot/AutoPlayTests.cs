/*
 * Puts the machine player through whole islands, single quests and single jobs. Most tests start a
 * TestGame as staff, on an island or at a quest, and apply CheatAutoPlay, after which the buttons
 * of its bar can be tapped; others call AutoPlayManager directly. How a run went is read from the
 * last tip, the recorded report, the state of the quests and the errors of the game. Some of the
 * later tests start no run: they hand jobs to AutoPlayJobController in the name of a Giver, and
 * wait until it is unlocked.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Backend.Services.UserService;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Support.LongPlay;
using BrindleCove.Tools.Bot;
using BrindleCove.Tools.Bot.Hud;
using BrindleCove.Tools.Bot.Jobs;
using BrindleCove.Tools.Bot.Remarks;
using BrindleCove.Tools.Bot.Reports;
using BrindleCove.Tools.Cheats.Entries.Program;
using BrindleCove.Tools.Cheats.Entries.Story;
using BrindleCove.Tools.Reports;

namespace BrindleCove.Tools.Tests.Bot;

public sealed class AutoPlayTests
{
    /// <summary>
    /// The most seconds that RunUntil waits for a whole island.
    /// </summary>
    private const float LongestIsland = 1800;
    /// <summary>
    /// The test jumps to the first of these quests and takes the island as played through when the
    /// last one is finished.
    /// </summary>
    private const int FirstOfTreasure = 2101;
    private const int LastOfTreasure = 2108;

    [Theory]
    [InlineData(1)]
    [InlineData(5)] // what is earned flies longer than it waits
    [InlineData(18)] // she clicks faster than anybody reads
    public void An_island_is_played_to_its_end_and_everything_is_reported(float speed)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(FirstOfTreasure);
        new Beachcomber(game).ListenToStory();
        game.Cheat<CheatAutoPlay>().ApplyCheat();
        // Recording goes on before play does, so that the start itself becomes the first entry of
        // the tooltip trace that is checked below.
        game.Tap("RecordLogsButton");
        game.Tap("PlayStopButton");
        Time.Scale = speed;
        game.RunUntil(() => !game.Get<AutoPlayManager>().IsPlaying(), LongestIsland);
        Time.Scale = 1;
        Assert.True(!game.Errors.Any(), string.Join(Environment.NewLine, game.Errors)); // whole, since they tell which scene failed

        // No active quest could also mean that the next one never began, so the last quest is
        // asked for by its number as well. If that fails, the last tip tells where the machine
        // player stood.
        Assert.DoesNotContain(game.Get<IStoryQuestManager>().GetActiveQuests(), quest => quest.QuestInfo.MapIndex == "TreasureIsland");
        Assert.True(game.Get<IStoryQuestManager>().IsFinished(LastOfTreasure), game.Get<AutoPlayToolTipHandler>().LastTip);
        // A run that has played everything ends with this tip; one that got stuck ends with
        // another.
        Assert.StartsWith("Can't find any active quest!", game.Get<AutoPlayToolTipHandler>().LastTip, StringComparison.Ordinal);
        game.Seconds(3);
        Assert.False(game.Get<ICutscenePlayer>().IsPlaying()); // it would hide the screen
        // The run was recorded, and its end has opened the report without a further tap.
        var report = ((ReportPopupData)game.Get<PopupManager>().GetActivePopup<ReportPopup>()!.Data).Report;
        Assert.Contains("FINISHED STORY QUESTS:\nMap: TreasureIsland\n2101  2102  ", report, StringComparison.Ordinal);
        Assert.Contains("\nReason: GetEncounterRequirement\nEnergy: ", report, StringComparison.Ordinal);
        Assert.Contains("TOOLTIP TRACE:\n1. Auto Play Started! \n", report, StringComparison.Ordinal);

        // The report has to go before the bar is used again. The second round is stopped by hand,
        // and must bring up a report just as the run that ended by itself did.
        game.Get<PopupManager>().Hide<ReportPopup>();
        game.Seconds(1);
        new Beachcomber(game).ListenToStory();
        game.Tap("RecordLogsButton");
        Assert.True(game.Get<AutoPlayReportHandler>().IsRecording);
        game.Tap("PlayStopButton");
        Assert.True(game.Get<AutoPlayManager>().IsPlaying());
        game.Tap("PlayStopButton");
        game.Seconds(1);
        Assert.True(game.Get<PopupManager>().IsOpen<ReportPopup>());
        Assert.Empty(game.Errors);
    }

    /// <summary>Its last errand asks whether it is ready to leave.</summary>
    [Fact]
    public void It_leaves_the_first_island_when_all_is_done()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(1145);
        new Beachcomber(game).ListenToStory();
        game.Cheat<CheatAutoPlay>().ApplyCheat();
        game.Tap("PlayStopButton");
        game.RunUntil(() => !game.Get<AutoPlayManager>().IsPlaying(), 600);
        Assert.True(game.Get<IStoryQuestManager>().IsFinished(1145), game.Get<AutoPlayToolTipHandler>().LastTip);
        Assert.Empty(game.Errors);
    }

    /// <summary>Nothing else happens any more: it would close it for ever.</summary>
    [Fact]
    public void A_window_that_keeps_coming_back_stops_it()
    {
        using var game = Start("TreasureIsland");
        game.Cheat<CheatAutoPlay>().ApplyCheat();
        game.Tap("PlayStopButton");
        var popups = game.Get<PopupManager>();
        // The condition does two things. Whenever RunUntil asks it and no popup is open while the
        // machine player runs, it shows the same confirmation again, so each closing is followed
        // by another window. Once the run has stopped it shows nothing more and ends the wait.
        game.RunUntil(
            () =>
            {
                if (!popups.IsAnyPopupOpen() && game.Get<AutoPlayManager>().IsPlaying())
                    popups.Show(new ConfirmationPopupData("Again", "", [], "Ok", () => { }));
                return !game.Get<AutoPlayManager>().IsPlaying();
            },
            300);
        Assert.Equal("Tool Stuck!\nConfirmationPopup keeps coming back.", game.Get<AutoPlayToolTipHandler>().LastTip);
    }

    [Theory]
    [InlineData(37)] // fish, which a lesson explains
    [InlineData(2037)] // mend a house and buy an animal
    [InlineData(2041)] // put up a decoration
    public void At_home_its_hands_play_without_any_help(int quest)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(quest);
        new Beachcomber(game).ListenToStory();
        game.Cheat<CheatAutoPlay>().ApplyCheat();
        game.Get<AutoPlayReportHandler>().StartRecording();
        // Playing by hand is what lets a run begin at home; without it StartAutoPlay refuses the
        // base map, as the tests for that show.
        game.Get<AutoPlayManager>().PlaysByHand = true;
        game.Get<AutoPlayManager>().StartAutoPlay();
        game.RunUntil(() => game.Get<IStoryQuestManager>().IsFinished(quest), 600);
        // The heading for cheated items is followed at once by the tooltip trace, so nothing was
        // given: had anything been, a line with its reason would stand between them.
        Assert.Contains("CHEAT ADDED ITEMS:\n\nTOOLTIP", game.Get<AutoPlayReportHandler>().CreateReport(), StringComparison.Ordinal);
        game.Get<AutoPlayManager>().StopAutoPlay();
        // Whatever the stop has left under way gets five seconds in which to go wrong before the
        // errors are read.
        game.Seconds(5);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void It_can_be_reached_where_a_chest_stands_in_the_corner()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(3002);
        new Beachcomber(game).ListenToStory();
        game.Cheat<CheatAutoPlay>().ApplyCheat();
        game.Tap("PlayStopButton");
        // The run begins only if the tap has reached the button, so this shows that nothing else
        // in that corner took the touch.
        Assert.True(game.Get<AutoPlayManager>().IsPlaying());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// One tip gathers the reasons for a refusal and numbers them. Without the right to cheat, that
    /// comes first and the map second; with it, the map is the one reason left and moves up to
    /// number 1.
    /// </summary>
    [Theory]
    [InlineData(true, "1. In Base Map cannot be activated!")]
    [InlineData(false, "1. Cheat not allowed on this device! \n2. In Base Map cannot be activated!")]
    public void At_home_it_refuses_to_play(bool isAllowed, string answer)
    {
        using var game = Start("Base");
        game.Get<InGameOverlayCheatAccessHandler>().Enabled = isAllowed;
        game.Get<AutoPlayManager>().StartAutoPlay();
        Assert.Equal(answer, game.Get<AutoPlayToolTipHandler>().LastTip);
        Assert.False(game.Get<AutoPlayManager>().IsPlaying());
    }

    /// <summary>The last scene of an island brings it home.</summary>
    [Fact]
    public void Who_watches_it_reads_why_it_plays_no_further_at_home()
    {
        using var game = Start("Base");
        var bot = game.Get<AutoPlayManager>();
        bot.PlaysByHand = true;
        bot.StartAutoPlay();
        Assert.True(bot.IsPlaying());
        // The run goes on when this is switched off; it is the next StartAutoPlay that checks the
        // map again and ends it.
        bot.PlaysByHand = false;
        bot.StartAutoPlay();
        // This tip has no number before it, unlike the one for a start that is refused from
        // standstill.
        Assert.Equal((false, "In Base Map cannot be activated!"), (bot.IsPlaying(), game.Get<AutoPlayToolTipHandler>().LastTip));
    }

    /// <summary>The game begins with what an older login has told.</summary>
    [Fact]
    public void Its_bar_works_for_whoever_turns_out_to_be_a_maker_while_they_play()
    {
        // IsStaff is not set here, so the cheats come in through their assembly, and the right to
        // use them is still missing when the game starts.
        using var game =
            TestGame.Start(options => (options.Island, options.Parts) = ("TreasureIsland", new GameParts(typeof(CheatAutoPlay).Assembly)));
        var users = game.Get<UserManager>();
        // The answer that makes the user staff for this very app arrives after the start. A bar
        // that had settled the question at the start would not react to the tap below.
        users.UserDetail = new UserDetailsResponse { apps = [new UserApp { appuid = users.GetWispAppUID(), sut = "staff" }] };
        game.Cheat<CheatAutoPlay>().ApplyCheat();
        game.Tap("PlayStopButton");
        Assert.True(game.Get<AutoPlayManager>().IsPlaying());
        Assert.Empty(game.Errors);
    }

    /// <summary>Nobody could stop her or her clock any more.</summary>
    [Fact]
    public void Who_sends_her_away_has_the_island_for_themselves()
    {
        using var game = Start("TreasureIsland");
        game.Cheat<CheatAutoPlay>().ApplyCheat();
        game.Tap("PlayStopButton");
        // One press takes the clock from 1 to 2, so that its return to 1 can be seen afterwards.
        game.Tap("TimeScaleButton");
        Assert.Equal((true, 2), (game.Get<AutoPlayManager>().IsPlaying(), Time.Scale));
        game.Get<AutoPlayArea>().Activate(false);
        Assert.Equal((false, 1), (game.Get<AutoPlayManager>().IsPlaying(), Time.Scale));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void She_leaves_with_all_that_only_makers_see()
    {
        using var game = Start("TreasureIsland");
        game.Cheat<CheatAutoPlay>().ApplyCheat();
        game.Tap("PlayStopButton");
        game.Get<InGameOverlayCheatAccessHandler>().Enabled = false;
        // The bar gets one frame in which to notice that the right has gone; by then both its
        // content and the run have to be off.
        game.Frames(1);
        Assert.Equal((false, false), (game.Get<AutoPlayArea>().Content.ActiveSelf, game.Get<AutoPlayManager>().IsPlaying()));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_clock_runs_faster_with_each_press_up_to_a_limit()
    {
        using var game = Start("Base");
        game.Cheat<CheatAutoPlay>().ApplyCheat();
        var area = game.Get<AutoPlayArea>();
        var scales = new List<float>();
        for (var press = 0; press < 8; press++)
        {
            // The click is invoked without a touch, and no frame passes between two presses, so
            // the new scale has to be there at once.
            area.TimeScaleButton.Clicked.Invoke();
            scales.Add(Time.Scale);
        }

        // Eight presses for seven steps: the seventh reaches 18, and the eighth finds the limit
        // and leaves it there.
        Assert.Equal([2, 3, 5, 7, 10, 14, 18, 18], scales);
        area.ResetTimeScaleButton.Clicked.Invoke();
        Assert.Equal((1, "x1"), (Time.Scale, area.TimeScaleText.Text));
    }

    [Fact]
    public void Her_clock_is_that_of_the_cheat()
    {
        using var game = Start("TreasureIsland");
        game.Cheat<CheatAutoPlay>().ApplyCheat();
        // The scale is changed by the other cheat, behind the back of the bar, which gets a frame
        // to take over the new text.
        game.Cheat<CheatTimeScale>().Press("x8");
        game.Frames(1);
        var area = game.Get<AutoPlayArea>();
        Assert.Equal("x8", area.TimeScaleText.Text);
        area.TimeScaleButton.Clicked.Invoke();
        // The press goes on from the 8 that the cheat has set, not from the last step of the bar
        // itself, which would have led from 1 to 2.
        Assert.Equal((11, "x11"), (Time.Scale, area.TimeScaleText.Text));
        game.Cheat<CheatTimeScale>().Press("x4");
        area.Activate(false);
        // Closing the bar puts the clock back even when the scale, here 4, came from the other
        // cheat.
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void The_report_counts_what_came_and_went_and_what_was_given()
    {
        using var game = Start("TreasureIsland");
        var (report, utils) = (game.Get<AutoPlayReportHandler>(), game.Get<AutoPlayUtils>());
        report.StartRecording();
        // Before anything happens the sections are there but empty, so what is found in them later
        // comes from the steps below.
        Assert.EndsWith("\nCONSUMED DATA INFO:\n\n\nCHEAT ADDED ITEMS:\n\nTOOLTIP TRACE:\n", report.CreateReport(),
            StringComparison.Ordinal);
        utils.CheatAddItem(new(ExchangeType.Score, ScoreType.Energy, 15), AutoPlayCheatReasons.RemoveMapItem);
        utils.CheatAddItem(new(ExchangeType.Score, ScoreType.Energy, 20), AutoPlayCheatReasons.RemoveMapItem);
        // This goes past the cheats as an ordinary exchange. Its negative amount counts as spent,
        // and it leaves the sum of what was given alone.
        game.Get<ExchangeManager>().ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Energy, -5), LogConstants.CHEAT_APPLY, 0);
        var text = report.CreateReport();
        // Gained are 15 + 20 = 35, spent are 5, which leaves 30. The section for gifts puts both
        // under their common reason and stays at 35.
        Assert.Contains("\nEnergy -> Gained: 35, Spent: 5, Total: 30\n", text, StringComparison.Ordinal);
        Assert.Contains("\nReason: RemoveMapItem\nEnergy: 35\n", text, StringComparison.Ordinal);
        Assert.Contains(
            "1. Needed Item added by using Cheat\nReason: Insufficient Energy to Remove Map Item.Added: Energy, Amount: 15 \n2. ", text,
            StringComparison.Ordinal);
        // A power-up cannot be given this way: the call throws, and the comparison at the end
        // shows that it adds nothing to the report.
        Assert.Throws<AutoPlayException>(() => utils.CheatAddItem(new(ExchangeType.PowerUp, 1, 1), AutoPlayCheatReasons.ScoreTypeNeed));
        // Unlike CheatAddItem, this gives only what is lacking. One gem is asked for and is in
        // stock already, so no gift is booked.
        utils.CheatAddMissingItem(new(ExchangeType.Score, ScoreType.Gem, 1), AutoPlayCheatReasons.ScoreTypeNeed);
        Assert.Equal(text, report.CreateReport()); // it has gems
    }

    [Theory]
    [InlineData("WatchAd", "Undefined Task Type!\nType: WatchAd")]
    [InlineData("Juggle", "Undefined Task Type!\nType: Juggle")]
    // Coal, which lies on another island
    [InlineData("HaveResourceItem", "Tool Stuck!\nNeeded Item is not Collected!\nMap: TreasureIsland\nQuest ID: 2101\n",
        "|| Active Job: AutoPlayCollectExchangeItemJob || <- AutoPlayHaveResourceItemTaskHandler")]
    // Brambles, which grow at home
    [InlineData("ClearMapItem", "Tool Stuck!\nNo Bush Bramble is left!\nMap: TreasureIsland\nQuest ID: 2101")]
    public void What_it_cannot_do_stops_it_soon_with_the_reason(string task, string reason, string trace = "")
    {
        using var game =
            TestGame.Start(options => (options.IsStaff, options.Content) = (true, content => content.ChangeTable("StoryQuests", table =>
        {
            // The first task of the quest is rewritten in the table itself, through the content
            // option, so the game starts with a quest that the machine player cannot fulfil.
            var wanted = Quest(table, FirstOfTreasure)["Tasks"]![0]!;
            wanted["Type"] = task;
            // One set of parameters serves all cases: 5001 is the coal that HaveResourceItem looks
            // for, and Bush with Bramble is what ClearMapItem is to clear. Keys and values belong
            // together by their position in the two lists.
            wanted["TaskParameters"] = new JsonObject
            {
                ["KeyList"] = new JsonArray("ResourceItemType", "MapItemType", "MapItemSubType"),
                ["ValueList"] = new JsonArray("5001", "Bush", "Bramble"),
            };
        })));
        game.JumpTo(FirstOfTreasure);
        new Beachcomber(game).ListenToStory();
        game.Cheat<CheatAutoPlay>().ApplyCheat();
        game.Tap("PlayStopButton");
        game.RunUntil(() => !game.Get<AutoPlayManager>().IsPlaying(), 200);
        Assert.StartsWith(reason, game.Get<AutoPlayToolTipHandler>().LastTip, StringComparison.Ordinal);
        // The coal case alone names a trace: there the tip must end with the active job and the
        // handler that asked for it.
        Assert.EndsWith(trace, game.Get<AutoPlayToolTipHandler>().LastTip, StringComparison.Ordinal);
        Assert.Empty(Scenes.All<ExceptionPopup>()); // nobody could save or stop it any more
    }

    /// <summary>Else it would say so the next time, too, whatever stops it then.</summary>
    [Fact]
    public void What_went_wrong_is_forgotten_as_soon_as_it_gets_on()
    {
        using var game = Start("TreasureIsland");
        game.Cheat<CheatAutoPlay>().ApplyCheat();
        var failures = game.Get<AutoPlayFailureHandler>();
        // The exception reaches the caller, and its text is also kept as the last failure, which
        // is what has to vanish below.
        Assert.Throws<AutoPlayException>(() => failures.ThrowException("No way"));
        Assert.StartsWith("No way", failures.LastFailure, StringComparison.Ordinal);
        var bush = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Find(item => item.Definition.ItemType == MapItemType.Bush)!;
        // No bush is cleared by a job here. The signal alone, with its word that the removal is
        // complete, has to make the handler forget the failure.
        game.Get<SignalBus>().Fire(new MapItemRemoveProcessEndedSignal(bush, null, IsCompletelyRemoved: true));
        Assert.Null(failures.LastFailure);
    }

    /// <summary>A player's click that comes so soon counts as one too many, and their last bit of energy clears only a part.</summary>
    [Fact]
    public void They_clear_one_thing_right_after_the_other()
    {
        using var game = Start("TreasureIsland");
        var (giver, reach) = (new Giver(), game.Get<INavigationManager>());
        // Only bushes with a reachable neighbour are taken, since any other would first need a way
        // to be cleared to it.
        var bushes = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .FindAll(item => item.Definition.ItemType == MapItemType.Bush
            && reach.IsAnyNeighbourInNavGroup("TreasureIsland", item.Definition.Rect, NavigationGroupType.Reachable,
                allowDirtiedMap: false));
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 1);
        Time.Scale = 10;
        // The next job follows as soon as the last one has let go of the giver, without a pause.
        // All of them share this giver, so a lock that one left behind would keep the wait for the
        // next from ending.
        foreach (var bush in bushes.Take(3))
        {
            game.Get<AutoPlayJobController>()
                .GenerateAndProcessJob<AutoPlayRemoveMapItemJob>(new AutoPlayRemoveMapItemJobParameters(bush, giver));
            game.RunUntil(giver.IsUnlocked, maxSeconds: 5);
            Assert.False(game.IsOnMap(bush.Definition.Id!));
        }

        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_the_story_needs_is_given_once_by_what_stands_in_the_way()
    {
        const string index = "TreasureIsland";
        const int wood = 30;
        var island = new SmallIsland(index, 2).Square(20);
        // The trees fill the column x = 10 from edge to edge and cut the island in two, so the
        // spot at (15, 10) lies behind them and can't be revealed from the other side without
        // clearing some.
        for (var y = 0; y < 20; y++) island.With(MapItemType.Tree, "Pine", 10, y, tree => tree.IsEssential = true);
        using var game =
            TestGame.Start(start => (start.Island, start.IsStaff, start.Content) = (index, true, content => island.AddTo(content)));
        var (giver, before) = (new Giver(), game.Count(wood));
        game.Get<AutoPlayJobController>()
            .GenerateAndProcessJob<AutoPlayRevealPositionJob>(new AutoPlayRevealPositionJobParameters(index, new(15, 10), giver));
        game.RunUntil(giver.IsUnlocked, maxSeconds: 60);
        // The wood gets time to arrive before it is counted.
        game.Seconds(5);
        var cleared = island.Definitions.MapItemDefinitions.Count(tree => !game.IsOnMap(tree.Id!));
        // Without this check, a job that cleared nothing would pass the sum below, as 3 times 0
        // adds nothing.
        Assert.NotEqual(0, cleared);
        // Three pieces of wood for each tree: if two were cleared, there must be exactly 6 more
        // than before. A second gift for the same tree would make it too many.
        Assert.Equal(before + (3 * cleared), game.Count(wood));
        Assert.Empty(game.Errors);
    }

    /// <summary>The way to what a player has used is cleared for them when the island opens.</summary>
    [Fact]
    public void A_search_that_was_stopped_finds_nothing_by_itself_later()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(3306);
        new Beachcomber(game).ListenToStory();
        game.Cheat<CheatAutoPlay>().ApplyCheat();
        game.Tap("PlayStopButton");
        // The stop has to come in the middle of a search, so the test waits until a job that
        // reveals a position is really under way.
        game.RunUntil(() => game.Get<AutoPlayJobController>().JobsOnProcess.Any(job => job is AutoPlayRevealPositionJob), 60);
        game.Get<AutoPlayManager>().StopAutoPlay();
        game.CloseFor(60);
        game.Seconds(5);
        // The quest must still be open after the island was closed and opened again: a search that
        // lived on could have finished it without the player.
        Assert.True(game.Get<IStoryQuestManager>().IsActive(3306));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Givers_wait_for_each_of_their_jobs_and_a_reset_forgets_all()
    {
        using var game = Start("TreasureIsland");
        var (jobs, giver) = (game.Get<AutoPlayJobController>(), new Giver());
        // An amount of zero is there from the start, so the job can end within the call, and the
        // giver is free again before a single frame has passed.
        var needed = new ExchangeData(ExchangeType.Score, ScoreType.Gem, 0);
        jobs.GenerateAndProcessJob<AutoPlayCollectExchangeItemJob>(new AutoPlayCollectExchangeItemJobParameters(needed, giver));
        Assert.True(giver.IsUnlocked()); // it was there already
        Assert.Equal("", game.Get<AutoPlayToolTipHandler>().LastTip);
        // Both jobs have the same type, target and giver, and still each holds a lock of its own.
        for (var i = 0; i < 2; i++)
            jobs.GenerateAndProcessJob<AutoPlayRevealPositionJob>(
                new AutoPlayRevealPositionJobParameters("TreasureIsland", new(-50, -50), giver));
        Assert.Equal(2, giver.LockBin.Locks.Count);
        Assert.False(jobs.IsLastJobStuck());
        // A reset drops the jobs but does not unlock their giver, for whom a free lock would mean
        // that the work was done.
        jobs.Reset();
        Assert.Empty(jobs.JobsOnProcess);
        game.Seconds(5);
        Assert.Equal(2, giver.LockBin.Locks.Count); // neither came to its end
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Returns the node in the table and not a copy, so a change to it changes the table. An
    /// unknown number makes First throw.
    /// </summary>
    private static JsonNode Quest(JsonNode table, int id) =>
        table["StoryQuests"]!.AsArray().First(quest => quest!["QuestId"]!.GetValue<int>() == id)!;

    /// <summary>
    /// Opens an island directly as staff, for tests that need no particular quest.
    /// </summary>
    private static TestGame Start(string island) => TestGame.Start(options => (options.Island, options.IsStaff) = (island, true));

    /// <summary>
    /// Stands in for whoever orders a job. Jobs lock it while they are under way, and the tests ask
    /// IsUnlocked to learn that they are through.
    /// </summary>
    private sealed class Giver : AutoPlayLockable;
}
