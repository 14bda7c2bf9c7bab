/*
 * Follows event islands through their whole stay: arrival, visits, play to the end, departure,
 * replacement by an update and return. The tests start a game with IslandVisit, sail if they need
 * to, and then move the clock with Skip or let time pass with CloseFor, which also starts the game
 * anew. What the player owns is counted before and after, so that earnings are neither lost nor
 * paid twice. Helpers at the end record the finale, try the picking beside the great building and
 * give goods.
 */
using System.IO.Compression;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Hud;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Tests.Start;
using BrindleCove.Support.LongPlay;
using BrindleCove.Support.Saves;
using BrindleCove.Tools.Bot.Hands;
using static BrindleCove.Game.Tests.Live.Islands.IslandVisit;

namespace BrindleCove.Game.Tests.Live.Islands;

public sealed class IslandTests
{
    private const int Ink = 1370;

    /// <summary>What an island can do to somebody at the moment in which it leaves.</summary>
    public enum Moment { AtHome, OnIsland, InDialogue, OnTheWay, WindowOpen, Offline, GameClosed, GameKilled }

    /// <summary>
    /// Brings the player into each situation, lets the island's time run out, and expects the same
    /// result in all of them: home, the island's goods turned into coins, gifts paid once and its
    /// map data gone.
    /// </summary>
    [Theory]
    [InlineData(Moment.AtHome)]
    [InlineData(Moment.OnIsland)]
    [InlineData(Moment.InDialogue)]
    [InlineData(Moment.OnTheWay)]
    [InlineData(Moment.WindowOpen)]
    [InlineData(Moment.Offline)]
    [InlineData(Moment.GameClosed)]
    [InlineData(Moment.GameKilled)]
    public void Whenever_an_island_leaves_the_player_is_home_with_all_that_they_have_earned(Moment moment)
    {
        using var game = IslandVisit.Start(island: 1);
        // At home nobody sails. For InDialogue the story isn't heard out, so its dialogue is still
        // open when the island leaves.
        if (moment != Moment.AtHome) Sail(game, listens: moment != Moment.InDialogue);
        Give(game, ExchangeType.PowerUp, PowerUpType.EncounterPotion, 2);
        Give(game, ExchangeType.ResourceItem, CarrotNose, 4);
        Give(game, ExchangeType.ResourceItem, Ink, 1); // from an island that stays
        FinishJobs(game, 3); // 36 tokens, which nobody takes: the gifts for 10 and 30 are theirs
        // Counted after everything is given, so that what is added later comes from the departure
        // alone.
        var (coins, potions) =
            (game.Count(ExchangeType.Score, ScoreType.Coin), game.Count(ExchangeType.PowerUp, PowerUpType.EncounterPotion));

        var left = (int)(Events(game).GetInitialEvent()!.EndDate - game.Get<EventInfoManager>().Now());
        switch (moment)
        {
            case Moment.OnTheWay:
                // Sail has already brought the player to the island, so they go home first. They
                // set out again two seconds before the end, and the island leaves during the
                // voyage.
                game.Get<IExpeditionManager>().StartChangeExpedition("Base");
                game.RunUntil(() => !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);
                game.Loop.Clock.Skip(left - 2);
                game.Get<EventTravel>().LoadCurrentMap();
                break;
            case Moment.WindowOpen:
                Events(game).ShowEventPopup();
                game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventPopup>());
                break;
            case Moment.Offline:
                game.IsOnline = false;
                break;
            case Moment.GameClosed:
                game.CloseFor(left + 1800); // after two weeks they would get a present, too
                break;
            case Moment.GameKilled:
                game.SaveAndKill();
                break;
        }

        // These two have already used up the time: OnTheWay is two seconds short of the end and
        // GameClosed is past it. For GameKilled the time passes only after the kill.
        if (moment is not (Moment.OnTheWay or Moment.GameClosed)) game.Loop.Clock.Skip(left);
        // An open dialogue, or the one that a landing brings, has to be heard before the player
        // can be taken home.
        if (moment is Moment.InDialogue or Moment.OnTheWay) new Beachcomber(game).ListenToStory();
        // The event's end, the map of home and the end of the voyage are three separate things.
        // Only when all three hold is the player really back.
        game.RunUntil(() => Events(game).GetInitialEvent()?.Id != 1 && game.Get<MapLoadManager>().IsActiveMapBase()
            && !game.Get<IExpeditionManager>().IsChangingExpedition(), 90);
        game.CloseWindows();

        Assert.Equal((0, 1), (game.Count(CarrotNose), game.Count(Ink)));
        // Four noses at 3 coins make 12, and the gifts for 10 and 30 tokens bring 100 coins and
        // one potion between them. The 36 tokens themselves are gone.
        Assert.Equal(coins + (4 * 3) + 100, game.Count(ExchangeType.Score, ScoreType.Coin));
        Assert.Equal(potions + 1, game.Count(ExchangeType.PowerUp, PowerUpType.EncounterPotion));
        Assert.Equal(0, game.Count(ExchangeType.Score, ScoreType.EventToken));
        Assert.False(game.Get<IExpeditionManager>().IsMapDataInit("Event_SnowglobeIsle"));
        Assert.DoesNotContain(game.Errors, IsAboutTheGame);

        game.IsOnline = true;
        // Another start, now with a connection, must neither pay a second time nor bring the
        // player back to the island.
        game.CloseFor(60);
        Assert.Equal(coins + (4 * 3) + 100, game.Count(ExchangeType.Score, ScoreType.Coin));
        Assert.True(game.Get<MapLoadManager>().IsActiveMapBase());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The farewell is for those who were on the island and come back soon. Whoever was at home, or
    /// stays away 13 days longer, must not get it.
    /// </summary>
    [Theory]
    [InlineData(true, 0, true)]
    [InlineData(false, 0, false)]
    [InlineData(true, 13, false)] // after so long they have forgotten it
    public void Who_closes_the_game_on_an_island_reads_at_home_that_it_has_left(bool wasThere, int daysMore, bool isToBeTold)
    {
        using var game = IslandVisit.Start(island: 1);
        if (wasThere) Sail(game);
        // The time left, then 1800 more, so that the end has surely passed at the next start, then
        // the further days of the case.
        game.CloseFor(Events(game).GetInitialEvent()!.EndDate - game.Get<EventInfoManager>().Now() + 1800 + (daysMore * Day));
        var windows = new List<string>();
        string? told = null;
        // Watches for 30 seconds and closes each window after noting its name, so that the next in
        // the queue can come. The text is read before that, and "??=" keeps the first one found.
        for (var second = 0; second < 30; second++)
        {
            game.Seconds(1);
            told ??= game.Get<PopupManager>().GetActivePopup<EventEndPopup>()?.DescriptionText.Text;
            if (game.Get<PopupManager>().CurrentPopup.Alive() is not { } window) continue;
            windows.Add(window.Object.Name);
            game.Press(Key.Escape);
        }

        // Some window has to come in every case, or the access to the first would throw. Without a
        // farewell it is simply another one.
        Assert.Equal(isToBeTold, windows[0] == nameof(EventEndPopup)); // before any gift: they wonder where they are
        // Three outcomes are told apart: true for a farewell with these words, false for one
        // without them, and null for none at all. So null is expected where nothing is to be told.
        Assert.Equal(isToBeTold ? true : null, told?.Contains("comes in 14 days", StringComparison.Ordinal));
        Assert.Empty(game.Errors);
    }

    /// <summary>Content with other islands gives the running turn to another one. Nobody loses by that what they have earned.</summary>
    [Fact]
    public void An_update_that_replaces_the_running_island_pays_for_it_and_opens_the_new_one()
    {
        TestContent? content = null;
        using var game = IslandVisit.Start(options => (options.Later, options.Content) = (IslandTime.SecondsTo(1), all => content = all));
        Sail(game);
        FinishJobs(game, 3); // 36 tokens: the gifts for 10 and 30
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        // Moves the first island to the end: 1, 2, 3 becomes 2, 3, 1. The running turn thereby
        // falls to island 2. The removal has to come before the adding, since a JSON node can't be
        // added while it still belongs to an array.
        content!.ChangeTable("EventInfoCollection", table =>
        {
            var islands = table["MapEvents"]!.AsArray();
            var first = islands[0];
            islands.RemoveAt(0);
            islands.Add(first);
        });
        game.CloseFor(60);
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventEndPopup>());
        game.CloseWindows();
        Assert.Equal((2, true), (Events(game).GetInitialEvent()?.Id, game.Get<MapLoadManager>().IsActiveMapBase()));
        Assert.Contains(game.Loop.Log, line => line.Text.Contains("SnowglobeIsle event start date is changed", StringComparison.Ordinal));
        // Only the gifts bring coins here, as no noses were given.
        Assert.Equal(coins + 100, game.Count(ExchangeType.Score, ScoreType.Coin));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_waves_reads_that_the_words_are_copied_when_they_have_their_present()
    {
        using var game = IslandVisit.Start(island: 1);
        game.Get<PopupManager>().Show(new UntrackableInviteFriendsPopupData());
        game.Seconds(1);
        game.Get<PopupManager>().GetActivePopup<UntrackableInviteFriendsPopup>()!.InviteButton.OnSubmit();
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<RewardPopup>());
        game.Seconds(1);
        // The present covers the screen first. Once it is closed, the tooltip about the copied
        // words still has to be there, with no other window open.
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.True(game.Get<TooltipComponent>().IsShowing);
        Assert.Empty(game.Errors);
    }

    /// <summary>At home nothing opens the fog any more then. Here the island's own story does.</summary>
    [Fact]
    public void Whoever_has_heard_the_whole_story_finds_an_island_as_they_left_it_at_the_edge_of_its_fog()
    {
        using var game = IslandVisit.Start(island: 1);
        Sail(game);
        Assert.True(game.Get<StoryAhead>().IsTold);
        var edge = new Vector2I(14, 20);
        game.Get<ICameraController>().SetPositionAndZoom(edge, 0.3f);
        // Together with IsTold above, this makes sure that the test really stands in its special
        // case: story over, view at the fog. Elsewhere the view would prove nothing about it.
        Assert.True(game.Get<FirstView>().IsAtFog(edge));
        game.CloseFor(60);
        Assert.Equal(edge, game.Get<ICameraController>().CameraPositionController.GetCellPosition());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_leaves_an_island_reads_that_it_will_sail_on()
    {
        using var game = IslandVisit.Start(island: 1);
        Sail(game);
        var home = game.Get<HomeArea>();
        home.Button.OnSubmit();
        game.Seconds(0.5f);
        Assert.True(home.Sign.IsOpen);
        Assert.Equal("This island stays as it is until it sails on.", home.Sign.IslandText.Object.Get<Label>()!.Text);
    }

    [Fact]
    public void An_island_is_new_only_once()
    {
        using var game = IslandVisit.Start(island: 1);
        // The recorder has to listen before the voyage, since the first visit is logged on the
        // way.
        var (log, farthest) = (RecordingLogger.Add(isMain: false), game.Get<IExpeditionManager>().GetLastUnlockedMapIndex());
        Sail(game);
        Assert.Single(log.Records, IsFirstVisit);
        Assert.Equal(farthest, game.Get<IExpeditionManager>().GetLastUnlockedMapIndex()); // it isn't on the journey
        // Stops before the player enters, so that a fresh recorder is in place for everything that
        // entering logs. The old one already holds the first visit.
        game.CloseFor(60, enters: false);
        log = RecordingLogger.Add(isMain: false);
        game.Enter();
        Assert.True(Events(game).IsEventMapLoaded());
        Assert.DoesNotContain(log.Records, IsFirstVisit);
    }

    /// <summary>There is no other way to that present.</summary>
    [Fact]
    public void On_each_visit_of_an_island_players_are_asked_once_whom_they_want_to_tell()
    {
        using var game = IslandVisit.Start(island: 1);
        // Enough tokens for the last gift, and the signal that goes with them, make the question
        // due. The kill comes before it is shown, and it must still wait in the queue afterwards.
        game.Get<EventTokens>().Set(10_000);
        game.Get<SignalBus>().Fire(new EventRewardProgressSignal(10_000));
        game.SaveAndKill(); // before the question has come
        Assert.True(game.Get<PopupManager>().IsInQueue(nameof(UntrackableInviteFriendsPopup)));
        // The tuple is evaluated from left to right: the first call shows the question and closes
        // it, the second finds none although the same signal is fired again.
        Assert.Equal((true, false), (IsAsked(), IsAsked()));
        game.Get<UntrackableInviteFriendsTrigger>().ResetClaimedData(); // as by the next visit
        Assert.True(IsAsked());

        // Fires the signal as if progress had been made and tries to call the question in. If it
        // comes, it is closed again, so that the next call starts with no window open.
        bool IsAsked()
        {
            game.Get<SignalBus>().Fire(new EventRewardProgressSignal(10_000));
            if (!game.Get<PopupManager>().CallIn(nameof(UntrackableInviteFriendsPopup))) return false;
            game.Seconds(1);
            game.Press(Key.Escape);
            game.Seconds(1);
            return true;
        }
    }

    [Fact]
    public void An_island_that_comes_back_is_as_on_the_first_day()
    {
        using var game = IslandVisit.Start(island: 1);
        Sail(game);
        var log = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(15, 20))!.Definition;
        // Leaves marks that a fresh island must not show: a log taken away and eight jobs
        // finished. The cell of the log is looked at again after the return.
        game.Get<IMapPlacementDataManager>().RemoveMapItem(log);
        FinishJobs(game, 8);
        game.Seconds(3);

        // 16 weeks are 112 days. By then the same island has to be back, which the map name below
        // confirms.
        game.CloseFor(16 * 7 * Day);
        game.RunUntil(() => Events(game).IsAnyPlayableEventActive, 60);
        Assert.Equal("Event_SnowglobeIsle", Events(game).GetCurrentEventMapName());
        Assert.True(game.Get<MapLoadManager>().IsActiveMapBase());
        game.CloseWindows();
        // Set up only now, so that it hears the voyage of the second stay. That one has to count
        // as a first visit again.
        var records = RecordingLogger.Add(isMain: false);
        Sail(game);
        Assert.Single(records.Records, IsFirstVisit);
        Assert.NotNull(game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(15, 20)));
        Assert.All(game.Get<EventQuests>().GetAllQuests(), quest => Assert.False(quest.IsCompleted));
        Assert.Equal(0, game.Count(ExchangeType.Score, ScoreType.EventToken));
        Assert.Empty(game.Errors);
    }

    /// <summary>There they would find neither its story nor anybody.</summary>
    [Fact]
    public void Whoever_starts_on_an_island_that_hasnt_come_yet_by_their_clock_is_home_until_that_is_right()
    {
        using var game = IslandVisit.Start(island: 1);
        Sail(game);
        // A negative time sets the clock back, to 20 days before this moment, when the island
        // hasn't come yet. The same span forward later makes the clock right again.
        game.CloseFor(-20 * Day);
        game.Seconds(10); // the party would land again by now
        Assert.True(game.Get<MapLoadManager>().IsActiveMapBase());

        game.CloseFor(20 * Day);
        game.RunUntil(() => Events(game).GetCurrentEventMapName() == "Event_SnowglobeIsle");
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Four islands on three visits each. Later visits are tried too, because an island has to be
    /// playable to its end whenever it comes back.
    /// </summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(1, 1)]
    [InlineData(1, 2)]
    [InlineData(2, 0)]
    [InlineData(2, 1)]
    [InlineData(2, 2)]
    [InlineData(3, 0)]
    [InlineData(3, 1)]
    [InlineData(3, 2)]
    [InlineData(4, 0)]
    [InlineData(4, 1)]
    [InlineData(4, 2)]
    public void Every_island_can_be_played_to_the_end_with_what_is_there(int island, int visit)
    {
        using var game = IslandVisit.Start(island, visit);
        Sail(game);
        // Has to listen before the guest begins, since the finale happens in the middle of
        // DoEverything.
        var finale = HearFinale(game);
        var guest = new IslandGuest(game);
        guest.DoEverything();
        Assert.Empty(game.Errors);
        Assert.Equal("", guest.Trouble);
        Assert.True(Events(game).AreAllStoryQuestOfMapClaimed(Events(game).GetCurrentEventMapName()!));
        // Compares the order as well as the content: the building is mended, the player sees it, a
        // scene follows, then the reward, its payment and last the window for the completed map.
        Assert.Equal(["mended", "seen", "scene", nameof(RewardPopup), "paid", nameof(EventMapCompletedPopup)], finale);
        AssertFlowersBesideCanBePicked(game, island);
        guest.TakeEverything();
        // Counted after everything has been taken, so the tokens of all jobs are in it: 120 for
        // each island on each visit.
        Assert.Equal(120, game.Count(ExchangeType.Score, ScoreType.EventToken));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Tells a first visit by its entry in the log: an action with the id for the start of an
    /// expedition.
    /// </summary>
    private static bool IsFirstVisit(RecordingLogger.Record record) =>
        record is { Kind: LogTypes.Action, Id: LogConstants.EXPEDITION_START };

    /// <summary>A missing connection is told, too.</summary>
    private static bool IsAboutTheGame(string error) => !error.Contains("realExecuteAsync", StringComparison.Ordinal);

    [Fact]
    public void A_journey_to_an_island_names_it_before_it_has_come()
    {
        using var game = IslandVisit.Start(island: 1);
        var parameters = new KeyValueParameters();
        parameters.AddParam(TaskParameterConstants.MAP_INDEX, "Event_KiteHill");
        // The quest is built by hand and leads to Kite Hill while the snowglobe isle is the one
        // that is there. Its name must be found without its event running.
        var quest = new EventQuestModel(new() { Tasks = [new() { Type = nameof(TaskType.GoToExpedition), TaskParameters = parameters }] });
        var journey = game.Get<TaskHandlersManager>().GetTaskHandler(nameof(TaskType.GoToExpedition))!;
        Assert.Contains("Kite Hill", journey.GetTranslation(quest.TaskModels[0]), StringComparison.Ordinal);
    }

    /// <summary>Players have saves: what is taken out of them must be missed by nobody.</summary>
    [Theory]
    [InlineData("first-evening")]
    [InlineData("busy-harbour")]
    public void A_start_forgets_only_islands_that_nobody_can_reach(string save)
    {
        // Declared before the game, so it is disposed of after it. The folder stays as long as the
        // game may use the save.
        using var device = new DeviceFolder();
        ZipFile.ExtractToDirectory(OldSaveTests.FileOf(save), device.Path);
        using var game = TestGame.Start(options => (options.Save, options.Later) = (Path.Combine(device.Path, "player"), 3600));
        var journey = game.Get<IExpeditionManager>();
        // RemoveMapData tells whether there was anything to remove. False for a finished map means
        // that the start has left nothing of it. The map is passed along to be named if the check
        // fails.
        Assert.All(journey.GetFinishedExpeditionMapIndexes(), map => Assert.False(game.Get<CleanUpService>().RemoveMapData(map), map));
        // An open map must still have its cleared land, or else be activated. The pattern fails
        // for a missing model as well as for an empty one.
        Assert.All(journey.GetOpenExpeditionMapIndexes(), map => Assert.True(game.Get<MapClearDataManager>()
            .GetMapClearDataModel(map) is { IsEmpty: false } || journey.GetExpeditionState(map) == ExpeditionState.Activated, map));
        Assert.Empty(game.Errors);
    }

    /// <summary>The great buildings have much air in their pictures. What grows behind it belongs to itself.</summary>
    private static void AssertFlowersBesideCanBePicked(TestGame game, int island)
    {
        var building = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Single(item => item.Definition.ItemType == MapItemType.RestorableBuilding);
        // One point for each island, in its order: island 2 takes index 1, (-1.4, 3.3). If a
        // building's picture changes, its point has to be chosen anew.
        Vector2[] air = [new(1.6f, 3.5f), new(-1.4f, 3.3f), new(1.9f, 3.3f), new(1.6f, 3.6f)]; // from the lowest corner of its cells
        // The building has to be visible itself. Otherwise the ray could miss it for that reason
        // and the test would pass for nothing.
        Assert.NotNull(KeenEye.FindVisiblePart(building));
        var camera = game.Get<ICameraController>().GetCamera();
        var place = camera.WorldToScreen(building.Transform.ToWorld(new Vector3(air[island - 1], 0)));
        // Goes from the building's own space to the screen and back into the world, as a finger
        // would. Hitting nothing or another item is fine; only the building itself must not be
        // hit.
        Assert.False(Picking.Ray(camera.ScreenToWorld(place), camera.Forward, out var hit)
            && hit.Collider.Object.Get<MapItemCollider>()?.MapItem == building);
    }

    /// <summary>What follows when the great building is whole.</summary>
    private static List<string> HearFinale(TestGame game)
    {
        List<string> order = [];
        var signals = game.Get<SignalBus>();
        // These two are added each time they are fired, so a second building mended would spoil
        // the expected order. The others can come often and go through AddOnce.
        signals.Subscribe<RestorationFinishedSignal>(() => order.Add("mended"));
        signals.Subscribe<RestorationAnimationFinishedSignal>(() => order.Add("seen"));
        signals.Subscribe<CutsceneQueuePlayStartedSignal>(() => AddOnce("scene"));
        signals.Subscribe<EventQuestRewardedSignal>(() => AddOnce("paid"));
        signals.Subscribe<PopupShowStartedSignal>(signal =>
        {
            if (signal.Popup is RewardPopup or EventMapCompletedPopup) AddOnce(signal.Popup.Data.Name);
        });
        return order;

        void AddOnce(string what)
        {
            // Nothing counts before the building is mended, so scenes and rewards from earlier in
            // the story are left out. After that each name is kept at its first place only.
            if (order.Count > 0 && !order.Contains(what)) order.Add(what);
        }
    }

    [Fact]
    public void A_decoration_of_the_island_is_to_be_had_while_the_island_is_there()
    {
        const int SnowGlobe = 2031;
        using var game = IslandVisit.Start(island: 1);
        Assert.Contains(SnowGlobe, ToBeHad(game));
        game.CloseFor(Events(game).GetInitialEvent()!.EndDate - game.Get<EventInfoManager>().Now() + 1800);
        Assert.DoesNotContain(SnowGlobe, ToBeHad(game));
    }

    /// <summary>
    /// Leaves out decorations that already have a DecorationItemModel and gives the types of the
    /// rest. The test calls it anew after the restart, since the filters have to be asked again
    /// once the island is gone.
    /// </summary>
    private static IEnumerable<int> ToBeHad(TestGame game) =>
        game.Get<DecorationFilters>().Find(DecorationFilterType.Seasonal, placed: null)
        .Where(decoration => decoration.DecorationItemModel == null).Select(decoration => decoration.DecorationItemInfo.Type);

    /// <summary>
    /// Goes through the ExchangeManager, so one helper serves power-ups and goods alike: type names
    /// the kind and subType the item within it.
    /// </summary>
    private static void Give(TestGame game, int type, int subType, int amount) =>
        game.Get<ExchangeManager>().ProcessAtomic(new ExchangeData(type, subType, amount), LogConstants.CHEAT_APPLY, 0);
}
