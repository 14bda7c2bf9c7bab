/*
 * Sails between islands in a simulated game and checks the islands' states, the signals of a
 * journey, the way home from a closed or missing map, and what the chart and the farewell window
 * show. Tests of journeys use Start, which builds a game of four small islands, and mostly Travel,
 * which waits until a journey is wholly over. Tests of windows use TestGame: they clear the title
 * or greetings, show the popup and give it a second or two before they look at it. Two games on
 * one DeviceFolder share a save.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tests.Map;
using BrindleCove.Game.Tests.Voyages;
using BrindleCove.Support.Saves;

namespace BrindleCove.Game.Tests.Expeditions;

public class ExpeditionTests
{
    private const int Hour = 60 * 60;
    /// <summary>
    /// Name of the extra island that AddFarIsle puts behind the last one.
    /// </summary>
    private const string FarIsle = "FarIsle";

    [Fact]
    public void A_new_player_begins_on_the_first_island_and_sails_on()
    {
        using var game = Start();
        var expeditions = game.Get<IExpeditionManager>();
        Assert.Equal(("Tutorial", ExpeditionState.Playing), (ActiveMap(game), expeditions.GetExpeditionState("Tutorial")));

        var heard = new List<string>();
        // Subscribed only after the start, so the list holds this one journey and not the loading
        // of the first island.
        game.Get<SignalBus>().Subscribe<ExpeditionChangeStartedSignal>(signal => heard.Add($"from {signal.UnloadedMapIndex}"));
        game.Get<SignalBus>().Subscribe<MapUnloadingStartedSignal>(_ => heard.Add("unloads"));
        game.Get<SignalBus>().Subscribe<ExpeditionChangedSignal>(signal => heard.Add($"to {signal.LoadedMapIndex}"));
        game.Get<SignalBus>().Subscribe<ExpeditionVisibleSignal>(_ => heard.Add("sees it"));
        Travel(game, "Base");

        Assert.Equal(["from Tutorial", "unloads", "to Base", "sees it"], heard);
        Assert.Equal(("Base", false), (ActiveMap(game), expeditions.IsChangingExpedition()));
        Assert.Empty(game.Loop.Errors);
    }

    [Fact]
    public void A_completed_island_closes_after_a_day_and_sends_the_player_home()
    {
        // Both games store in this folder. The block disposes of the first one before the second
        // starts and reads what was saved.
        using var device = new DeviceFolder();
        using (var game = Start(device))
        {
            Travel(game, "Base");
            Travel(game, "TreasureIsland");
            Travel(game, "GardensOfGold");
            var expeditions = game.Get<IExpeditionManager>();
            // Sailing on to the next island has completed this one, and from then on a day runs
            // until it closes.
            Assert.Equal(ExpeditionState.Completed, expeditions.GetExpeditionState("TreasureIsland"));
            Assert.InRange(expeditions.GetRemainingTime("TreasureIsland"), 23 * Hour, 24 * Hour);

            // The player may return within that day. Here they are on the island when it ends, so
            // the game has to sail home by itself.
            Travel(game, "TreasureIsland");
            game.Loop.Clock.Skip(25 * Hour);
            game.Loop.RunUntil(() => ActiveMap(game) == "Base", maxSeconds: 20);
            Assert.Equal(ExpeditionState.Finished, expeditions.GetExpeditionState("TreasureIsland"));
            // The active map is already Base while the journey may still be finishing, and the
            // game should be closed at rest.
            game.Loop.RunUntil(() => !expeditions.IsChangingExpedition());
        }

        using var again = Start(device);
        Assert.Equal("Base", ActiveMap(again));
        // Base isn't in the list although the player has sailed on from it: home doesn't close.
        Assert.Equal(["Tutorial", "TreasureIsland"], again.Get<IExpeditionManager>().GetFinishedExpeditionMapIndexes());
    }

    [Fact]
    public void A_clock_that_is_set_back_closes_no_island_early()
    {
        using var device = new DeviceFolder();
        using (var game = Start(device))
        {
            // Only the first game's clock is two days ahead. Seen from the second game, a closing
            // time 24 hours after that lies 72 hours away, yet the time shown must stay within a
            // day and the island must not be closed.
            game.Loop.Clock.Skip(48 * Hour);
            foreach (var island in new[] { "Base", "TreasureIsland", "GardensOfGold" }) Travel(game, island);
        }

        using var again = Start(device);
        var expeditions = again.Get<IExpeditionManager>();
        Assert.Equal(ExpeditionState.Completed, expeditions.GetExpeditionState("TreasureIsland"));
        Assert.InRange(expeditions.GetRemainingTime("TreasureIsland"), 23 * Hour, 24 * Hour);
    }

    [Fact]
    public void Journeys_wait_for_each_other_and_one_to_here_ends_at_once()
    {
        using var game = Start();
        var expeditions = game.Get<IExpeditionManager>();
        var arrived = new List<string>();

        // Nothing waits between these calls, so the journeys queue up. The third asks for the
        // island where the second ends, and still its callback comes, in order and with the island
        // reached.
        expeditions.StartChangeExpedition("Base", arrived.Add);
        expeditions.StartChangeExpedition("TreasureIsland", arrived.Add);
        expeditions.StartChangeExpedition("TreasureIsland", arrived.Add);
        game.Loop.RunUntil(() => arrived.Count == 3, maxSeconds: 30);

        Assert.Equal(["Base", "TreasureIsland", "TreasureIsland"], arrived);
        // The player is already there and no journey is waiting, so the promise is settled by the
        // time it is returned.
        Assert.False(expeditions.StartChangeExpeditionPromise("TreasureIsland").IsPending);

        // The player stands on TreasureIsland when asking to go there, but a journey home comes
        // first. The promise must go by where the queue ends and not by where the player is now.
        expeditions.StartChangeExpedition("Base");
        var isThere = expeditions.StartChangeExpeditionPromise("TreasureIsland");
        game.Loop.RunUntil(() => !isThere.IsPending, maxSeconds: 30);
        Assert.Equal("TreasureIsland", ActiveMap(game)); // not already when home is seen
    }

    [Fact]
    public void Testers_sail_to_islands_that_are_open_only()
    {
        using var game = Start();
        var expeditions = (MainExpeditionManager)game.Get<IExpeditionManager>();
        // Of the two islands tried below only Base is opened, so the jump to GardensOfGold must
        // set nothing off.
        expeditions.ActivateExpedition("Base");

        expeditions.TestLoadGardensOfGold();
        Assert.False(expeditions.IsChangingExpedition());
        expeditions.TestLoadBase();
        game.Loop.RunUntil(() => ActiveMap(game) == "Base" && !expeditions.IsChangingExpedition(), maxSeconds: 30);
    }

    [Fact]
    public void A_journey_to_a_map_that_cannot_be_loaded_ends_at_home_with_everything_free()
    {
        using var game = Start();
        var arrived = "";
        // The callback gets the island that was reached, which needn't be the one that was asked
        // for.
        game.Get<IExpeditionManager>().StartChangeExpedition("NoSuchIsland", map => arrived = map);
        game.Loop.RunUntil(() => arrived != "", maxSeconds: 30);

        Assert.Equal(("Base", "Base"), (arrived, ActiveMap(game)));
        // A lock left over from the failed journey would keep the player from using anything on
        // the map. The trip that follows shows that sailing works again too.
        Assert.False(game.Get<BrindleCove.Game.Map.Interaction.IMapInteractionManager>().GetAllMapItemInteractionsLockBin().IsLocked());
        Travel(game, "TreasureIsland");
    }

    [Fact]
    public void A_journey_that_the_story_began_is_made_up_for()
    {
        using var game = Start();
        // The scene counts as played, but nothing that it orders has happened yet. The check makes
        // up for it by opening Base and sailing to TreasureIsland.
        game.SceneSoFar = Away();
        game.Get<IExpeditionManager>().CheckCompletedQuestCutscenesForMapActivations();
        game.Loop.RunUntil(() => ActiveMap(game) == "TreasureIsland"
            && !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 30);

        // Base was opened on the way but not landed on, so it is Activated and not Playing.
        Assert.Equal(ExpeditionState.Activated, game.Get<IExpeditionManager>().GetExpeditionState("Base"));
    }

    /// <summary>A scene that opens home and leads on to the island behind it.</summary>
    internal static CutsceneInfo Away() => new()
    {
        Name = "Away",
        Data = [Command(1, "Start"), Command(2, "ActivateMap", "Base"), Command(3, "ChangeMap", "TreasureIsland")],
    };

    /// <summary>
    /// Builds the game for the journey tests: four islands in sailing order, each with one tree.
    /// The first island is loaded, then wrong states are mended, and only then is the main scene
    /// announced as visible. Pass the same device folder twice to let a second game go on from the
    /// first one's save.
    /// </summary>
    internal static IslandGame Start(DeviceFolder? device = null)
    {
        SmallIsland[] islands = [new("Tutorial", 0), new("Base", 1), new("TreasureIsland", 2), new("GardensOfGold", 3)];
        var game = new IslandGame([.. islands.Select(island => island.With(MapItemType.Tree, "Pine", 3, 3))], device?.Path);
        game.Run(game.Get<IExpeditionManager>().LoadInitial());
        game.Get<IExpeditionManager>().FixWrongExpeditionStates();
        game.Get<SignalBus>().Fire(new MainSceneVisibleSignal("Base"));
        return game;
    }

    private static CutsceneCommandInfo Command(int id, string name, string map = "")
    {
        // Ids run from 1 to 3 and each command leads to the one after it; 3 leads nowhere, which
        // ends the scene.
        var command = new CutsceneCommandInfo { Id = id, CommandName = name, NextCommands = id < 3 ? [id + 1] : [] };
        command.Parameters.AddParam("MapIndex", map);
        return command;
    }

    private static string? ActiveMap(IslandGame game) => game.Get<MapLoadManager>().GetActiveMapIndex();

    /// <summary>The sign of an island that one has left for a while has rivets.</summary>
    [Theory]
    [InlineData("en")]
    [InlineData("de")]
    public void Every_name_ends_before_the_rivets_of_its_sign(string language)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = ((1280, 720), "GardensOfGold"));
        game.TapTitleAway();
        game.Get<LocalizationManager>().ChangeLanguage(language);
        // The sign has the look under test only once the player has left the gardens, so they sail
        // home first.
        var home = game.Get<IExpeditionManager>().StartChangeExpeditionPromise("Base");
        game.RunUntil(() => !home.IsPending && !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 30);
        game.Get<ExpeditionLog>().Forget("BramsDen"); // the story isn't done with the gardens
        game.Get<PopupManager>().Show(new ExpeditionPopupData());
        game.Seconds(1);
        var signs = Scenes.All<ExpeditionPopupMapButton>();
        var gardens = signs.Single(sign => sign.Object.Name == "Island_GardensOfGold");
        Assert.Equal(IslandLook.Begun, gardens.Look);
        const int Rivets = 2 * 16;
        // The drawn name must be narrower than its plate less 32 units. A translation that is too
        // long fails here, with its text in the message.
        Assert.True(gardens.NameText.DrawnSize.X < gardens.NameBackground.RectTransform.Rect.Width - Rivets, gardens.NameText.Text);
    }

    [Fact]
    public void Who_clicks_on_the_island_where_they_are_reads_that_until_they_sail()
    {
        using var game = TestGame.Start(options => options.Island = "GardensOfGold");
        game.TapTitleAway();
        game.Get<PopupManager>().Show(new ExpeditionPopupData());
        game.Seconds(1);
        Click("GardensOfGold");
        Assert.Equal("You are here.", game.Get<TooltipComponent>().Text.Text.TrimEnd());
        game.Seconds(1);
        Click("TreasureIsland");
        // Read right after the click with no frame in between: the tooltip of the first island
        // must be gone at once and not fade out.
        Assert.Equal(0, game.Get<TooltipComponent>().CanvasGroup.Alpha);

        // Finds signs on inactive objects too and calls their handler directly, so no pointer has
        // to reach them.
        static void Click(string island) =>
            Scenes.All<ExpeditionPopupMapButton>(inactive: true).Single(sign => sign.Object.Name == "Island_" + island).OnMapButtonClick();
    }

    [Fact]
    public void Who_clicks_on_a_far_island_reads_all_that_it_takes()
    {
        using var game = TestGame.Start(options => (options.IsStaff, options.Picture) = (true, (1280, 720)));
        game.JumpTo(2008);
        game.AnswerGreetings();
        game.Get<PopupManager>().Show(new ExpeditionPopupData());
        game.Seconds(1);
        Scenes.All<ExpeditionPopupMapButton>().Single(sign => sign.Object.Name == "Island_GardensOfGold").OnMapButtonClick();
        game.Frames(2);
        var tooltip = game.Get<TooltipComponent>();
        Assert.Matches(@"^Not before level \d+ ?\n\d+ quests to go\. Next: ", tooltip.Text.Text);
        // The text has several lines, so the whole rectangle of the tooltip is compared with the
        // screen, not just the place where it opens.
        var (words, screen) = (UIUtils.GetWorldRect(tooltip.Rect()), Screen.Size);
        Assert.True(words is { X: >= 0, Y: >= 0 } && words.XMax <= screen.X && words.YMax <= screen.Y, words.ToString());
    }

    [Fact]
    public void Keys_and_the_wheel_turn_the_pages_of_an_open_chart_only()
    {
        using var game = TestGame.Start(options => options.Content = content => AddFarIsle(content, isPlayable: false));
        game.TapTitleAway();
        var chart = (ExpeditionPopup)game.Get<PopupManager>().Show(new ExpeditionPopupData())!;
        game.Seconds(1);
        var middle = UIUtils.GetWorldRect(chart.Scroll.Rect()).Center;
        // Right and down lead to the next page, left and up lead back, so the four turns give
        // pages 1, 0, 1 and 0.
        foreach (var (x, y, page) in new[] { (1, 0, 1), (-1, 0, 0), (0, -1, 1), (0, 1, 0) })
        {
            Input.Pretend(new PlatformEvent.Wheel(new(x, y), middle));
            game.Frames(2);
            Assert.Equal(page, chart.Scroll.CurrentPage);
        }

        game.Press(Key.Right);
        game.Frames(2);
        Assert.Equal(1, chart.Scroll.CurrentPage);
        game.Press(Key.Escape);
        // Escape has begun to close the chart, but it still exists. A key that comes now must not
        // turn the page, so it stays at 1 instead of going back to 0.
        game.Press(Key.Left);
        Assert.True(chart.IsClosing);
        Assert.Equal(1, chart.Scroll.CurrentPage);
    }

    [Fact]
    public void A_page_that_one_finger_has_turned_stays_when_another_one_lifts()
    {
        using var game = TestGame.Start(options => options.Content = content => AddFarIsle(content, isPlayable: false));
        game.TapTitleAway();
        var chart = (ExpeditionPopup)game.Get<PopupManager>().Show(new ExpeditionPopupData())!;
        game.Seconds(1);
        var (finger, window, start) = (game.Loop.Finger, game.Loop.Window, UIUtils.GetWorldRect(chart.Scroll.Rect()).Center);
        // The slide goes left by 0.3 of the screen's width, which is enough to turn from page 0 to
        // page 1.
        var end = start - new Vector2(0.3f * Screen.Size.X, 0);
        finger.Press(start);
        window.Report(new PlatformEvent.Pointer(1, TouchPhase.Began, start));
        finger.SlideTo(end, 0.1f);
        window.Report(new PlatformEvent.Pointer(1, TouchPhase.Moved, end));
        finger.Release();
        Assert.Equal(1, chart.Scroll.CurrentPage);
        // The second finger has moved as far as the first one did, so its lift must neither count
        // as a swipe of its own nor bring the old page back.
        window.Report(new PlatformEvent.Pointer(1, TouchPhase.Ended, end));
        game.Seconds(1);
        Assert.Equal(1, chart.Scroll.CurrentPage);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_way_to_the_next_page_of_the_chart_shows_whether_it_was_sailed(bool wasThere)
    {
        using var game = TestGame.Start(options =>
            (options.Island, options.Content) = ("HiddenLibrary", content => AddFarIsle(content, isPlayable: true)));
        game.TapTitleAway();
        // Opening the island isn't enough for the way to it to be drawn as sailed. WaySoFar holds
        // the point WayOut only if the island has also been set to Playing.
        game.Get<IExpeditionManager>().ActivateExpedition(FarIsle);
        if (wasThere) game.Get<IExpeditionManager>().SetPlayingState(FarIsle);
        game.Get<PopupManager>().Show(new ExpeditionPopupData());
        game.Seconds(1);
        var page = Scenes.All<ExpeditionPopupPage>().Single(page => page.HasMapIndex("HiddenLibrary"));
        Assert.Equal(wasThere, page.WaySoFar.Points.Contains(ExpeditionPopupTemplate.WayOut));
    }

    [Fact]
    public void The_chart_says_why_nobody_can_sail_to_an_island_yet()
    {
        using var game = TestGame.Start(options =>
            (options.Island, options.Content) = ("HiddenLibrary", content => AddFarIsle(content, isPlayable: false)));
        game.TapTitleAway();
        game.Get<PopupManager>().Show(new ExpeditionPopupData());
        game.Seconds(1);
        // The sign lies on the chart's second page, so inactive ones are searched too. As the
        // island isn't playable, the click opens the coming-soon window instead of starting a
        // journey.
        Scenes.All<ExpeditionPopupMapButton>(inactive: true).Single(sign => sign.Object.Name == "Island_" + FarIsle).OnMapButtonClick();
        game.Seconds(1);
        Assert.True(game.IsShown(nameof(MapComingSoonPopup)));
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.False(game.IsShown(nameof(MapComingSoonPopup)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_could_sail_on_if_the_ship_were_ready_is_led_to_it()
    {
        using var game = TestGame.Start(options => options.Island = "GardensOfGold");
        game.TapTitleAway();
        var ship = game.Get<IMapPlacementDataManager>().GetMapDataModel("Base")!.MapItemDefinitionsByDefinitionId.Values
            .First(item => item.ItemType == MapItemType.SailBuilding);
        // With the ship put back to stage 0 the next island's requirement is unmet, which the
        // assertion below makes sure of before the window is shown.
        game.Get<ISailManager>().HardSetStage(ship, 0);
        var maps = game.Get<MapInfoManager>();
        // The next island is the map that has GardensOfGold before it, so the test needn't know
        // its name.
        var next = maps.GetAllMapInfos().First(map => maps.FindMapInfoBefore(map.TemplateName)?.TemplateName == "GardensOfGold");
        Assert.False(game.Get<ISailManager>().IsMapRequirementMet(next.TemplateName));
        game.Get<PopupManager>().Show(new ExpeditionCompletedPopupData(next.TemplateName));
        game.Seconds(2);
        var farewell = Scenes.First<ExpeditionCompletedPopup>()!;
        // As the ship isn't ready, the window offers Okay and hides Leave. Pressing Okay closes it
        // and starts a guide.
        Assert.Equal((true, false), (farewell.OkayButton.Object.ActiveSelf, farewell.LeaveButton.Object.ActiveSelf));
        farewell.OkayButton.OnSubmit();
        game.Seconds(2);
        Assert.Equal((false, true), (game.IsShown(nameof(ExpeditionCompletedPopup)), game.Get<IGuideManager>().IsAnyGuideActive()));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_chart_names_the_level_that_an_island_asks_for()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("TreasureIsland", content =>
            content.ChangeTable("MapInfos", infos =>
            {
                // The island where the player is gets the same level as the others, so it would
                // look locked too if a visit didn't count.
                foreach (var map in infos["Maps"]!.AsArray()) map!["UnlockLevel"] = 77;
            })));
        game.TapTitleAway();
        game.Get<PopupManager>().Show(new ExpeditionPopupData());
        game.Seconds(1);
        var here = Scenes.All<ExpeditionPopupMapButton>().Single(island => island.GetMapInfo().TemplateName == "TreasureIsland");
        Assert.NotEqual(IslandLook.Locked, here.Look); // whoever has been there may return
        game.Tap("Island_GardensOfGold");
        game.Seconds(0.5f);
        Assert.Contains("77", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
        // The tap on a locked island only explains what is missing: the chart stays open and no
        // journey begins.
        Assert.True(game.IsShown(nameof(ExpeditionPopup)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_chart_says_how_long_an_island_is_still_open()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("TreasureIsland", VoyageTests.CloseAfterDay));
        game.TapTitleAway();
        // The day runs from the completion, so moments later the sign must show a little less than
        // 24 hours.
        game.Get<IExpeditionManager>().CompleteExpedition("TreasureIsland", informPlayer: false);
        game.Get<PopupManager>().Show(new ExpeditionPopupData());
        game.Seconds(1);
        var here = Scenes.All<ExpeditionPopupMapButton>().Single(island => island.GetMapInfo().TemplateName == "TreasureIsland");
        Assert.True(here.Timer.Root.Object.ActiveInHierarchy);
        Assert.InRange(here.Timer.Time.Duration.TotalHours, 23, 24);
    }

    /// <summary>It was cut short by the end of the game. The island would be new again, and the last one give its thanks twice.</summary>
    [Fact]
    public void A_scene_that_begins_again_opens_no_island_twice()
    {
        using var game = TestGame.Start(options => options.Island = "TreasureIsland");
        var expeditions = game.Get<IExpeditionManager>();
        // TreasureIsland is already Playing when the activations of the scene are gone through.
        // Set back to Activated, it would count as opened but not yet visited.
        expeditions.CheckMapActivation("Base", game.Get<ICutsceneManager>().FindCutsceneInfo("cs_854_post")!);
        Assert.Equal(ExpeditionState.Playing, expeditions.GetExpeditionState("TreasureIsland"));
    }

    /// <summary>Home has a stand for what each island leaves the player, and the chart a tick.</summary>
    [Theory]
    [InlineData(ExpeditionState.Playing, ExpeditionState.Activated, true)]
    [InlineData(ExpeditionState.Playing, ExpeditionState.Playing, false)]
    [InlineData(ExpeditionState.Playing, ExpeditionState.None, false)]
    [InlineData(ExpeditionState.Activated, ExpeditionState.Activated, false)]
    public void An_island_is_done_as_soon_as_the_next_one_is_open(ExpeditionState state, ExpeditionState next, bool isDone)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        // The states are written straight into the log, so each pair can be tried without sailing.
        // Only a visited island whose successor is open but unvisited counts: with both Playing
        // that step is over, with None it hasn't come, and an island that is itself only Activated
        // hasn't been begun.
        game.Get<ExpeditionLog>().Open("TreasureIsland", 2).State = state;
        game.Get<ExpeditionLog>().Open("GardensOfGold", 3).State = next;
        Assert.Equal(isDone, game.Get<IExpeditionManager>().IsTransitionExpedition("TreasureIsland"));

        game.TapTitleAway();
        game.Get<PopupManager>().Show(new ExpeditionPopupData());
        game.Seconds(1);
        var sign = Scenes.All<ExpeditionPopupMapButton>().Single(sign => sign.GetMapInfo().TemplateName == "TreasureIsland");
        // The tick on the chart must agree with what the manager has answered above for the same
        // pair of states.
        Assert.Equal(isDone, IslandBadge.HasTick(sign.Look));
    }

    /// <summary>One more than a page of the chart holds.</summary>
    private static void AddFarIsle(TestContent content, bool isPlayable) => content.ChangeTable("MapInfos", infos =>
    {
        var maps = infos["Maps"]!.AsArray();
        // A JSON node can have only one parent, so the last map is cloned before it goes into the
        // array. Order is the count before the addition: with maps numbered 0 to 3, the new one
        // gets 4.
        var farthest = maps[^1]!.DeepClone();
        (farthest["TemplateName"], farthest["Order"], farthest["IsPlayable"]) = (FarIsle, maps.Count, isPlayable);
        maps.Add(farthest);
    });

    private static void Travel(IslandGame game, string map)
    {
        var arrived = game.Get<IExpeditionManager>().StartChangeExpeditionPromise(map);
        // The promise may settle before the change is wholly over, so both are waited for. The
        // next call then finds no journey under way and doesn't have to queue.
        game.Loop.RunUntil(() => !arrived.IsPending && !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 30);
    }
}
