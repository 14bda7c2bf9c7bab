/*
 * Sends the ship between the home island and the others, and checks which island is active
 * afterwards, where the party stands, what the camera shows and whether the player can act again.
 * Sail is the usual route: it starts the change, runs the game until the callback names the island
 * reached, waits for the ship to come in and ends with AssertFree. Tests about a moment within a
 * voyage start the change themselves and step through it with Seconds or RunUntil. Each test
 * starts its own game, so none depends on another.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Expeditions.Hud;
using BrindleCove.Game.Expeditions.Voyages;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.LastStates;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Tests.Voyages;

/// <summary>Wherever the player sails, and whatever happens on the way, they have a place to stand on.</summary>
public class VoyageTests
{
    private const string Home = "Base";

    [Fact]
    public void The_ship_reaches_every_island_and_comes_home()
    {
        using var game = TestGame.Start(options => options.Island = Home);
        var left = new List<WeakReference>();
        // The islands come from the map data, so a new playable one is tried without a change
        // here.
        var islands = game.Get<MapInfoManager>().GetAllMapInfos()
            .Where(map => map.IsPlayable && MapTypeHelper.IsExpeditionMap(map.TemplateName));
        foreach (var island in islands.OrderBy(map => map.Order).Select(map => map.TemplateName).ToList())
        {
            // The ship lies at home at this point, so each entry is a home map about to be left.
            // The references are weak because strong ones would keep the maps alive and spoil the
            // count below.
            left.Add(new(game.Get<MapLoadManager>().GetActiveMap()));
            Sail(game, island);
            Sail(game, Home);
        }

        Assert.Empty(game.Errors);
        // Without a collection, maps that nothing refers to any more could still count as alive.
        GC.Collect();
        Assert.InRange(left.Count(map => map.IsAlive), 0, 1); // or each voyage would take memory for good
    }

    /// <summary>
    /// The eight moments lie a second apart, so that the break falls into different stages of the
    /// voyage.
    /// </summary>
    [Theory]
    [InlineData(0.5f)]
    [InlineData(1.5f)]
    [InlineData(2.5f)]
    [InlineData(3.5f)]
    [InlineData(4.5f)]
    [InlineData(5.5f)]
    [InlineData(6.5f)]
    [InlineData(7.5f)]
    public void A_voyage_that_breaks_off_ends_on_one_of_its_two_islands(float seconds)
    {
        using var game = TestGame.Start(options => options.Island = Home);
        game.Get<IExpeditionManager>().StartChangeExpedition("TreasureIsland");
        game.Seconds(seconds);
        game.Kill();

        Assert.Contains(Here(game), (string[])[Home, "TreasureIsland"]);
        AssertFree(game);
        // The ship then goes to whichever of the two islands she isn't at, which shows that the
        // broken voyage doesn't stand in the way of a new one.
        Sail(game, Here(game) == Home ? "TreasureIsland" : Home);
        Assert.Empty(game.Errors);
    }

    /// <summary>Whatever has left them behind: without them the island couldn't be played.</summary>
    [Fact]
    public void The_party_follows_to_an_island_on_which_none_of_them_is()
    {
        const string Island = "TreasureIsland";
        using var game = TestGame.Start(options =>
            (options.Island, options.Settings["EnableCharacterSpawnFallback"]) = (Island, "True"));
        var people = game.Get<ICharacterLastStateManager>();
        // Every main character's last state on the island is removed and the removal is pushed, so
        // that none of them is there when the game opens again.
        foreach (var name in ICharacterManager.MainCharacterList) people.Push(people.CommitRemoveState(Island, name));
        game.CloseFor(10);
        // Proves that the removal has worked. Otherwise the last check would pass with characters
        // who had never been away.
        Assert.Null(game.Get<ICharacterManager>().GetCharacterController("Maren"));
        game.TapTitleAway();
        game.Seconds(10);
        Assert.All(ICharacterManager.MainCharacterList, name => Assert.NotNull(game.Get<ICharacterManager>().GetCharacterController(name)));
    }

    [Fact]
    public void The_party_is_seen_on_board_until_it_is_ashore()
    {
        using var game = TestGame.Start(options => options.Island = "TreasureIsland");
        game.TapTitleAway(); // they know it now
        Sail(game, Home);
        game.TapTitleAway();
        var crew = game.Get<Crew>();
        // Only those who have a controller at home can go on board, so the crew is measured
        // against this number and not against the whole list.
        var party = ICharacterManager.MainCharacterList.Count(name => game.Get<ICharacterManager>().GetCharacterController(name) != null);
        Assert.NotEqual(0, party);
        game.Get<IExpeditionManager>().StartChangeExpedition("TreasureIsland");
        game.RunUntil(() => crew.Sailors.Count == party, maxSeconds: 5);
        // The crew must be complete again at the far end. The count alone could be met by sailors
        // whose objects are gone, hence the look at IsAlive.
        game.RunUntil(() => Here(game) == "TreasureIsland" && crew.Sailors.Count == party && crew.Sailors.All(sailor => sailor.IsAlive()),
            maxSeconds: 30);
        game.RunUntil(() => crew.Sailors.Count == 0, maxSeconds: 10);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_scene_that_begins_on_arrival_finds_the_party_ashore()
    {
        // The scene does nothing but wait for five seconds, so it is still playing when the party
        // is checked 0.6 seconds after its start.
        using var game = TestGame.Start(options => (options.Island, options.Content) =
            (Home, content => SmallStory.AddTo(content, [SmallStory.Scene("arrival", ["Wait", "Duration", "5"])])));
        game.TapTitleAway(); // they know it now
        Sail(game, "TreasureIsland");
        game.TapTitleAway();
        // The scene is queued for home while the ship is at the other island, so it can't begin
        // before she arrives.
        game.Get<CutscenePlayQueue>().EnqueueCutsceneByMap(new("arrival", [], IsPreCutscene: true), Home);
        game.Get<IExpeditionManager>().StartChangeExpedition(Home);
        // The party has to be seen on board at home first, or the check at the end would say
        // nothing about how they got ashore.
        game.RunUntil(() => Here(game) == Home && game.Get<Crew>().Sailors.Count > 0, maxSeconds: 30);
        game.RunUntil(game.Get<CutscenePlayQueue>().IsPlaying);
        game.Seconds(0.6f);
        AssertAshore(game);
    }

    [Fact]
    public void The_ship_sails_past_the_little_boat_and_not_behind_her()
    {
        using var game = TestGame.Start(options => options.Island = Home);
        game.TapTitleAway();
        // The name is narrowed down by the sorting layer, and Single fails if that doesn't leave
        // exactly one renderer.
        var boat = Scenes.All<SpriteRenderer>().Single(part => part.Object.Name == "RetiredBoat" && part.SortingLayer == MapLayers.MapItem);
        var ship = game.ItemOf(MapItemType.SailBuilding);
        game.Get<IExpeditionManager>().StartChangeExpedition("TreasureIsland");
        game.RunUntil(() => game.Get<Crew>().Sailors.Count > 0);
        // Every part of the ship is compared, since a single one with a lower order would slip
        // behind the boat.
        Assert.All(ship.Renderers, part => Assert.True(part.Order >= boat.Order)); // of equal ones the nearer lies in front
    }

    /// <summary>The fog is gone long before the ship lies at her place.</summary>
    [Fact]
    public void Whoever_is_sent_to_work_on_arrival_is_seen_there_and_no_longer_on_board()
    {
        using var game = TestGame.Start(options => options.Island = Home);
        game.TapTitleAway(); // they know it now
        Sail(game, "TreasureIsland");
        game.TapTitleAway();
        game.Get<IExpeditionManager>().StartChangeExpedition(Home);
        game.RunUntil(() => Here(game) == Home && !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 30);
        // The change of island is over but the party is still on board. This is the gap in which
        // the player can already give orders.
        Assert.NotEmpty(game.Get<Crew>().Sailors);
        var clearing = game.Get<IMapItemRemoveManager>();
        // Contains stops at the first item for which the condition holds. Items are thus offered
        // for clearing until one is accepted, and no second piece of work is begun.
        Assert.Contains(game.Get<ClearableItems>().FindAll(), item => clearing.TryRemoveMapItem(item, false, partialRemovable: false));
        game.Seconds(0.8f);
        AssertAshore(game);
    }

    /// <summary>The first picture of an island leaves the ship out, and whoever would be on board stands ashore.</summary>
    [Fact]
    public void Nobody_stands_in_the_sea_while_an_island_is_seen_for_the_first_time()
    {
        using var game = TestGame.Start(options => options.Island = Home);
        game.TapTitleAway();
        game.Seconds(1);
        var (crew, ship, card) = (game.Get<Crew>(), game.Get<ShipInSight>(), game.Get<MapDescriptorCinematic>());
        game.Get<IExpeditionManager>().StartChangeExpedition("TreasureIsland");
        // The ship at zero alpha on the new island marks the beginning of the first picture.
        game.RunUntil(() => Here(game) == "TreasureIsland" && ship.Alpha == 0, maxSeconds: 30);
        // RunUntil asks its condition again and again, so the crew is checked all the way until
        // the card waits for a touch, and not just at the end.
        game.RunUntil(() =>
        {
            Assert.DoesNotContain(crew.Sailors, sailor => sailor.IsAlive());
            return card.IsWaitingForTouch;
        });
        Assert.Equal(0, ship.Alpha);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(12, 92, true)]
    [InlineData(24, 84, false)] // fog, and the story is told
    [InlineData(-6, 87, false)] // the story had led them out to sea
    public void The_player_comes_home_to_what_they_looked_at(int x, int y, bool isSame)
    {
        using var game = TestGame.Start(options => options.Island = Home);
        game.TapTitleAway();
        var camera = game.Get<ICameraController>();
        camera.SetPositionAndZoom(new(x, y), 0.5f);
        // The position is read back only after two frames, and as a cell, so that it can be
        // compared with the one after the voyage.
        game.Frames(2);
        var before = camera.CameraPositionController.GetCellPosition();
        var arrived = false;
        game.Get<IExpeditionManager>().StartChangeExpedition("TreasureIsland", _ => arrived = true);
        game.Seconds(1.5f); // the camera has gone to the ship
        Assert.NotEqual(before, camera.CameraPositionController.GetCellPosition());
        // A save in the middle of the departure, with the camera already at the ship. It mustn't
        // replace the place that the player had looked at.
        game.Get<ICameraLastStateManager>().SaveCameraLastState();
        game.RunUntil(() => arrived, maxSeconds: 30);

        Sail(game, Home);
        // From (12, 92) the camera must come back to the same cell; from (24, 84) and (-6, 87) it
        // must end on another one.
        Assert.Equal(isSame, before == camera.CameraPositionController.GetCellPosition());
        // This holds in all three cases: wherever the camera ends up, it isn't over water.
        Assert.False(game.Get<MapLoadManager>()
            .GetActiveMap()!.GroundCollidersController.IsWater(camera.CameraPositionController.GetCellPosition()));
    }

    [Fact]
    public void The_way_home_leads_to_the_heart_of_the_cove()
    {
        using var game = TestGame.Start(options => options.Island = Home);
        game.TapTitleAway();
        var camera = game.Get<ICameraController>();
        // A place far from the expected end, so that a return to the last view would be noticed.
        camera.SetPositionAndZoom(new(36, 66), 0.1f); // deep in the wood
        game.Frames(2);
        Sail(game, "TreasureIsland");
        game.TapTitleAway();
        game.Seconds(1); // the buttons come back
        // This way home goes through the button and its sign and not through Sail, because here
        // the island's first view counts and not what the player looked at last.
        game.Get<HomeArea>().Button.OnSubmit();
        game.Get<HomeArea>().Sign.SailButton.OnSubmit();
        game.RunUntil(() => Here(game) == Home && !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 30);
        game.Seconds(4);
        var heart = game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions.FirstView!;
        Assert.Equal(heart.Cell, camera.CameraPositionController.GetCellPosition());
        AssertFree(game);
    }

    [Fact]
    public void A_careless_click_on_the_way_home_takes_nobody_away()
    {
        using var game = TestGame.Start(options => options.Island = "TreasureIsland");
        game.TapTitleAway();
        game.Seconds(1); // the buttons come back
        var home = game.Get<HomeArea>();
        // Three ways to say no: the Escape key, a tap on the middle of the screen, and a second
        // tap on the button that opened the sign.
        Action[] denials = [() => game.Press(Key.Escape), () => game.Loop.Finger.Tap(Screen.Size * new Vector2(0.5f, 0.5f)), Ask];
        foreach (var deny in denials)
        {
            // Each round opens the sign anew. In the last one Ask runs twice, so the first tap
            // opens the sign and the second closes it.
            Ask();
            Assert.True(home.Sign.IsOpen);
            deny();
            game.Seconds(0.5f);
            Assert.False(home.Sign.IsOpen);
        }

        Assert.False(game.Get<IExpeditionManager>().IsChangingExpedition());
        // After all the refusals the sign must still work: the same kind of tap, now on its own
        // button, does set sail.
        Ask();
        game.Loop.Finger.Tap(UIUtils.GetWorldRect(home.Sign.SailButton.RectTransform).Center);
        game.RunUntil(() => Here(game) == Home, maxSeconds: 30);
        Assert.Empty(game.Errors);

        void Ask()
        {
            game.Loop.Finger.Tap(UIUtils.GetWorldRect(home.Button.RectTransform).Center);
            game.Seconds(0.5f);
        }
    }

    [Fact]
    public void Whoever_goes_on_clearing_doesnt_want_to_sail_home()
    {
        using var game = TestGame.Start(options => options.Island = "GardensOfGold");
        game.TapTitleAway();
        game.Seconds(5);
        // With energy in stock the clearing can't be turned down for want of it.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 500);
        var sign = game.Get<HomeArea>().Sign;
        // Takes the clearable item nearest to the middle of the screen, leaving out ornaments.
        // MinBy throws if there is none, as a point can't be null.
        var place = game.Get<ClearableItems>().FindAll().Where(item => !game.Get<Ornaments>().Contains(item))
            .Select(item => game.PlaceOnMap(item.Definition.Id!)).MinBy(place => Vector2.Distance(place, Screen.Size / 2));
        game.Get<HomeArea>().Button.OnSubmit();
        game.Seconds(0.5f);
        Assert.True(sign.IsOpen);
        Input.Pretend(new PlatformEvent.MouseMoved(place));
        game.Seconds(0.5f);
        game.Loop.Finger.Tap(place);
        // One tap must do both: put the item into the queue for clearing and close the sign. Both
        // are checked without any wait after it.
        Assert.False(game.Get<IMapItemRemoveManager>().IsQueueEmpty());
        Assert.False(sign.IsOpen);
        Assert.Empty(game.Errors);
    }

    /// <summary>Windows are held back for a while when somebody has just earned something.</summary>
    [Fact]
    public void Impatient_clicks_on_the_chart_open_it_once()
    {
        using var game = TestGame.Start(options => options.Island = Home);
        game.TapTitleAway();
        var (popups, chart) = (game.Get<PopupManager>(), game.PlaceOf(nameof(ExpeditionArea)));
        popups.AddQueueLock("test");
        // While the queue is locked the chart can't open, so these three clicks fall into the time
        // in which windows are held back.
        for (var clicks = 0; clicks < 3; clicks++)
        {
            game.Loop.Finger.Tap(chart);
            game.Seconds(1);
        }

        popups.RemoveQueueLock("test");
        game.RunUntil(popups.IsOpen<ExpeditionPopup>);
        game.Seconds(1);
        // A single Escape closes the chart. Had the clicks been queued one by one, another chart
        // would be open two seconds later.
        game.Press(Key.Escape);
        game.Seconds(2);
        Assert.False(popups.IsAnyPopupOpen());
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_island_that_closes_in_the_players_absence_leaves_them_at_home(bool isOnline)
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("TreasureIsland", CloseAfterDay));
        // The island is completed before the game is closed, and the configured time left after
        // that is 24 hours.
        game.Get<IExpeditionManager>().CompleteExpedition("TreasureIsland", informPlayer: true);
        game.Seconds(3);
        game.IsOnline = isOnline;
        // 25 hours in seconds, 90000, which is one hour more than the island stays open.
        game.CloseFor(25 * 60 * 60);
        game.RunUntil(() => Here(game) == Home && !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 30);

        Assert.Equal(ExpeditionState.Finished, game.Get<IExpeditionManager>().GetExpeditionState("TreasureIsland"));
        AssertFree(game);
    }

    [Fact]
    public void An_island_that_cannot_be_read_sends_the_ship_home()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("TreasureIsland", TearGardens));
        string? arrived = null;
        game.Get<IExpeditionManager>().StartChangeExpedition("GardensOfGold", map => arrived = map);
        // The callback comes even though the destination can't be loaded, and it names the island
        // that was really reached. That is home, not the island from which the ship set out.
        game.RunUntil(() => arrived != null, maxSeconds: 30);

        Assert.Equal((Home, Home), (arrived, Here(game)));
        AssertFree(game);
        // The failure mustn't block later voyages, so the ship goes back to where she started.
        Sail(game, "TreasureIsland");
    }

    /// <summary>The story asks the player to go there, and would go on as if they had been.</summary>
    [Fact]
    public void An_island_that_nobody_could_reach_is_still_to_be_discovered()
    {
        const int AskedToSail = 2018;
        using var game = TestGame.Start(options => (options.IsStaff, options.Content) = (true, TearGardens));
        game.JumpTo(AskedToSail);
        var before = States();
        // Fixes the starting point: the last island is being played, the next is activated but not
        // yet played, and the last one unlocked is still the former.
        Assert.Equal((ExpeditionState.Playing, ExpeditionState.Activated, "TreasureIsland"), before);
        var arrived = game.Get<IExpeditionManager>().StartChangeExpeditionPromise("GardensOfGold");
        // The promise also settles when the ship doesn't get where she was sent, so the test waits
        // for its end and not for an island.
        game.RunUntil(() => !arrived.IsPending, maxSeconds: 30);
        Assert.Equal((Home, before), (Here(game), States()));

        // The same states must come back after a restart, and the quest that asks for the voyage
        // must still be active, or the player couldn't try again.
        game.CloseFor(10);
        Assert.Equal((before, true), (States(), game.Get<IStoryQuestManager>().IsActive(AskedToSail)));

        (ExpeditionState Last, ExpeditionState Next, string LastUnlocked) States()
        {
            var journey = game.Get<IExpeditionManager>();
            return (journey.GetExpeditionState("TreasureIsland"), journey.GetExpeditionState("GardensOfGold"),
                journey.GetLastUnlockedMapIndex());
        }
    }

    [Fact]
    public void Whatever_fails_on_arrival_nobody_stays_in_the_fog()
    {
        using var game = TestGame.Start(options => options.Island = Home);
        Sail(game, "TreasureIsland");
        var heard = new HashSet<Type>();
        // The listeners are added after the first voyage, so they disturb only the arrival at
        // home.
        game.Get<SignalBus>().Subscribe<CharacterSpawnedSignal>(Fail);
        game.Get<SignalBus>().Subscribe<ExpeditionChangedSignal>(Fail);
        game.Get<SignalBus>().Subscribe<CameraOrthographicSizeChangedSignal>(Fail);
        Sail(game, Home);
        // A set of types counts repeated signals once, so three means that each kind got through
        // although the listeners before it threw.
        Assert.Equal(3, heard.Count); // or the way home, quests and lessons would stay with the old island
        Assert.False(game.Get<TransitionUI>().Root.ActiveSelf);

        void Fail<T>(T signal)
        {
            // The type is noted before the throw; the other way round nothing would ever be
            // recorded.
            heard.Add(typeof(T));
            throw new InvalidOperationException();
        }
    }

    [Theory]
    [InlineData("Base", "TreasureIsland", "Base")] // nobody stays on it
    [InlineData("TreasureIsland", "GardensOfGold", "GardensOfGold")] // nobody is fetched back from where they were going
    public void An_island_may_close_during_a_journey(string from, string to, string end)
    {
        using var game = TestGame.Start(options => options.Island = "TreasureIsland");
        game.TapTitleAway();
        // The game always starts on the island that will close. For the first case the ship has to
        // be brought home before the journey begins.
        if (from != "TreasureIsland") Sail(game, from);
        var expeditions = game.Get<IExpeditionManager>();
        var arrived = expeditions.StartChangeExpeditionPromise(to);
        game.Seconds(0.2f);
        // After 0.2 seconds the journey is under way but the old island is still active, so the
        // closing falls between the two.
        Assert.Equal((from, true), (Here(game), expeditions.IsChangingExpedition()));
        // The same island closes in both cases. Once it is the destination and the ship ends at
        // home; once it is the one being left and she goes on to the gardens.
        expeditions.FinishExpedition("TreasureIsland");
        game.RunUntil(() => !arrived.IsPending, maxSeconds: 30);
        // Long enough for a belated order to sail home to show itself after the arrival.
        game.Seconds(15);
        Assert.Equal((end, false), (Here(game), expeditions.IsChangingExpedition()));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Meant for the Content option, since the configuration must be in place when the game starts.
    /// The number is given as text.
    /// </summary>
    internal static void CloseAfterDay(TestContent content) =>
        content.SetConfiguration("Expedition.MapComplete.RemainingDurationInHours", "24");

    /// <summary>By the island's card on the chart.</summary>
    internal static void SetOut(TestGame game, string island)
    {
        // The card needs a second to open, for GetActivePopup must find it. The method returns
        // right after the click, so the caller has to wait for the voyage.
        game.Get<PopupManager>().Show(new ExpeditionInfoPopupData(island));
        game.Seconds(1);
        game.Get<PopupManager>().GetActivePopup<ExpeditionInfoPopup>()!.LeaveButton.Clicked.Invoke();
    }

    /// <summary>
    /// Puts text that isn't valid JSON under the name of the gardens' map, so loading that island
    /// fails while the others stay as they are.
    /// </summary>
    private static void TearGardens(TestContent content) =>
        content.Add(BundleHelper.GetMapBundleName("GardensOfGold"), new() { ["ProcessedMapGardensOfGold"] = "{ torn" });

    private static string? Here(TestGame game) => game.Get<MapLoadManager>().GetActiveMapIndex();

    /// <summary>
    /// Works from any island and returns only when the ship is in and the player is free. The name
    /// from the callback and the active map are both checked, so a voyage that ends elsewhere fails
    /// here.
    /// </summary>
    private static void Sail(TestGame game, string island)
    {
        string? arrived = null;
        game.Get<IExpeditionManager>().StartChangeExpedition(island, map => arrived = map);
        game.RunUntil(() => arrived != null, maxSeconds: 30, what: "arrival at " + island);
        game.Seconds(4); // the ship comes in, and whatever the island has to say
        Assert.Equal((island, island), (arrived, Here(game)));
        AssertFree(game);
    }

    /// <summary>
    /// Nobody may be left in the crew, and each main character on the island must be fully opaque,
    /// not halfway through fading in. OfType drops those without a controller.
    /// </summary>
    private static void AssertAshore(TestGame game)
    {
        Assert.Empty(game.Get<Crew>().Sailors);
        Assert.All(ICharacterManager.MainCharacterList.Select(game.Get<ICharacterManager>().GetCharacterController)
            .OfType<CharacterController>(), sailor => Assert.Equal(1, sailor.AnimationController.View.Body.Tint.A));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Two things can hold the player up: a change of island that hasn't ended, and a lock on
    /// touching map items that nobody has released.
    /// </summary>
    private static void AssertFree(TestGame game)
    {
        Assert.False(game.Get<IExpeditionManager>().IsChangingExpedition());
        Assert.False(game.Get<IMapInteractionManager>().GetAllMapItemInteractionsLockBin().IsLocked());
    }
}
