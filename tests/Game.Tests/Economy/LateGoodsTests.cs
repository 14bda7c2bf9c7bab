/*
 * Ends the game while goods are on their way to a counter and checks that the next start counts
 * them for whoever keeps count: gifts, island quests, the story, the tides and tracks. Most tests
 * commit the goods with EndWhileFlying, which also brings the game up again, and then look at the
 * result in two rounds with a restart between them. The first round shows that the goods have
 * come, the second that another start doesn't add them again.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Game.Live.Tides;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Tests.Map;

namespace BrindleCove.Game.Tests.Economy;

/// <summary>What flies to its counter when the game ends comes at the next start. Whoever counts it does so then, and only once.</summary>
public class LateGoodsTests
{
    private const int CarrotNose = 5001;
    private const int Milk = 150;
    private const int Echo = 1290;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Tokens_of_an_island_open_the_gift_that_they_reach(bool isThere)
    {
        // False leaves the player at home, so the gift has to open even if the island of the
        // tokens isn't loaded.
        using var game = StartOnEvent(isThere);
        var coins = Coins(game);
        EndWhileFlying(game, new(ExchangeType.Score, ScoreType.EventToken, 12));
        for (var start = 0; start < 2; start++)
        {
            game.CloseWindows();
            // The 12 tokens open one gift of 100 coins. A gift opened again by the second start
            // would make it 200.
            Assert.Equal((12, coins + 100), (game.Count(ExchangeType.Score, ScoreType.EventToken), Coins(game)));
            game.SaveAndKill();
        }

        Assert.Empty(game.Errors);
    }

    /// <summary>There are only so many on an island.</summary>
    [Fact]
    public void Goods_of_an_island_count_for_its_quests()
    {
        const int noses = 20113;
        using var game = StartOnEvent(isThere: true);
        EndWhileFlying(game, new(ExchangeType.ResourceItem, CarrotNose, 3));
        for (var start = 0; start < 2; start++)
        {
            // Bag and quest are compared together, since goods could reach the one without the
            // other.
            Assert.Equal((3, 3), (game.Count(CarrotNose), game.Get<EventQuests>().TryGetQuestModel(noses)!.TaskModels[0].Progress));
            game.CloseFor(60);
        }

        Assert.Empty(game.Errors);
    }

    /// <summary>Dynamite has thrown them up, and the player closes the game before they land.</summary>
    [Fact]
    public void Goods_of_an_island_that_has_left_meanwhile_become_coins()
    {
        const int coinsForNose = 3;
        using var game = StartOnEvent(isThere: true);
        var coins = Coins(game);
        game.Get<ExchangeManagerWrapper>().Commit(new ExchangeData(ExchangeType.ResourceItem, CarrotNose, 4), LogConstants.CHEAT_APPLY);
        // Half an hour beyond the end of the event, so that the goods have no island left when
        // they arrive. That is why EndWhileFlying, which starts again at once, is of no use here.
        game.CloseFor(game.Get<MapEventManager>().SecondsLeft + 1800);
        game.CloseWindows();
        // All 4 noses are exchanged: 4 * 3 = 12 coins more, and none stays in the bag.
        Assert.Equal((0, coins + (4 * coinsForNose)), (game.Count(CarrotNose), Coins(game)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Goods_count_for_the_story()
    {
        const int goats = 2008;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(goats);
        // The save may hold milk by now, so the bag is measured against this, while the progress
        // of the task starts from nothing.
        var held = game.Count(Milk);
        EndWhileFlying(game, new(ExchangeType.ResourceItem, Milk, 1));
        for (var start = 0; start < 2; start++)
        {
            Assert.Equal((held + 1, 1),
                (game.Count(Milk), game.Get<StoryQuestManager>().GetStoryQuestModel(goats)!.TaskModels[1].Progress));
            game.CloseFor(60);
        }

        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Goods_count_for_the_tides()
    {
        // With the content changed by AskForMilk the quests of the day all want the same goods,
        // whichever of them are drawn.
        using var game = TestGame.Start(options => (options.Island, options.Level, options.Content) = ("Base", 20, AskForMilk));
        EndWhileFlying(game, new(ExchangeType.ResourceItem, Milk, 1));
        for (var start = 0; start < 2; start++)
        {
            // One milk of the 9 asked for leaves the quests unfinished, so they are still in this
            // list. NotEmpty comes first because Assert.All passes on an empty list.
            var quests = game.Get<PeriodicQuestManager>().GetActiveUnfinishedQuests();
            Assert.NotEmpty(quests);
            Assert.All(quests, quest => Assert.Equal(1, quest.TaskModels[0].Progress));
            game.CloseFor(60);
        }

        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Tokens_of_a_track_lead_on_along_it()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        // No song may be running on the day the test begins. A week later there has to be one, or
        // the checks below fail on null.
        if (Song(game) == null) game.CloseFor(7 * 24 * 3600);
        EndWhileFlying(game, new(ExchangeType.ResourceItem, Echo, 3));
        for (var start = 0; start < 2; start++)
        {
            // The 3 echoes stay within the first stage. Counted twice they would show as 6, or as
            // a later stage.
            Assert.Equal((0, 3), (Song(game)!.TrackStage, Song(game)!.StageProgress));
            game.CloseFor(60);
        }

        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Goods_come_even_if_somebody_who_counts_them_never_starts()
    {
        using var game = new EconomyGame().Start();
        game.Exchanges.Commit(new ExchangeData(ExchangeType.ResourceItem, EconomyGame.Wood, 3), LogConstants.CHEAT_APPLY, 0);
        game.Game.Frames(2);
        game.Save();
        // This neighbour claims to be initializing whenever it is asked, so a start that waits for
        // all who count would wait without end.
        game.Kill().Start(scene => scene.Container.Bind<ICountsGoods>().AsInstance(
            Neighbour.Of<ICountsGoods>(($"get_{nameof(IService.ServiceState)}", _ => ServiceState.Initializing))));
        game.Get<SignalBus>().Fire(new MainSceneReadySignal());
        // After 10 seconds the goods are still held back for the one who isn't ready. By 25
        // seconds the waiting must have been given up and the goods paid.
        game.Game.Seconds(10);
        Assert.Equal(0, game.Count(ExchangeType.ResourceItem, EconomyGame.Wood));
        game.Game.Seconds(15);
        Assert.Equal(3, game.Count(ExchangeType.ResourceItem, EconomyGame.Wood));
    }

    /// <summary>With those in a window that waits until nobody speaks any more.</summary>
    private static int Coins(TestGame game) => game.Count(ExchangeType.Score, ScoreType.Coin)
        + game.Get<ExchangeManager>().GetPromised(ExchangeType.Score, ScoreType.Coin);

    /// <summary>
    /// Rewrites the tasks of the quests in the first event, across its days and sets. The value in
    /// the JSON is the same number as Milk and has to change with it.
    /// </summary>
    private static void AskForMilk(TestContent content) => content.ChangeTable("PeriodicQuestEvents", table =>
    {
        foreach (var day in table["Events"]![0]!["QuestGroups"]!.AsArray())
            foreach (var set in day!["QuestSetList"]!.AsArray())
                foreach (var quest in set!["QuestList"]!.AsArray())
                    quest!["Tasks"] = JsonNode.Parse("""
                        [{"TaskId":1,"Type":"CollectResourceItem","Target":9,
                        "TaskParameters":{"KeyList":["ResourceItemType"],"ValueList":["150"]}}]
                        """);
    });

    /// <summary>
    /// Null while no cascade of this feature is active.
    /// </summary>
    private static CascadeProgressModel? Song(TestGame game) =>
        game.Get<CascadeManager>().GetActiveCascadeProgressModelByFeature(CascadeFeatureConstants.CASCADE_SLOT_FEATURE);

    /// <summary>
    /// Starts at a time when the island's event is on and waits for its greeting, which would
    /// otherwise come up in the middle of a test. The caller owns the game and disposes of it.
    /// </summary>
    private static TestGame StartOnEvent(bool isThere)
    {
        var game = TestGame.Start(options => (options.Island, options.Later) = ("Base", IslandTime.SecondsTo(1)));
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventStartPopup>(), 30);
        game.CloseWindows();
        if (!isThere) return game;
        game.Get<EventTravel>().LoadCurrentMap();
        // The map can be loaded while the journey is still ending, so both have to be over before
        // goods are committed.
        game.RunUntil(() => game.Get<MapEventManager>().IsEventMapLoaded() && !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);
        return game;
    }

    /// <summary>
    /// Commits the goods and ends the game with no frame between, so they can't land before the
    /// save is written. The three seconds belong to the next start, which needs them to bring the
    /// goods in.
    /// </summary>
    private static void EndWhileFlying(TestGame game, ExchangeData goods)
    {
        game.Get<ExchangeManagerWrapper>().Commit(goods, LogConstants.CHEAT_APPLY);
        game.SaveAndKill();
        game.Seconds(3);
    }
}
