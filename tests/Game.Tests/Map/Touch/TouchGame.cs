using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Map.Touch;

/// <summary>The whole game on a small island, with a real finger.</summary>
internal sealed class TouchGame : IDisposable
{
    public const int Wood = 30;
    public const int Key = 1040;
    public const int CoinsAtFirst = 150;
    private const string Index = "TreasureIsland";

    /// <summary>
    /// Pines cost 10, oaks and boxes want a key, brambles cost more than anybody has at first, granite needs level 12, marble costs gems,
    /// and jade costs gems and a key.
    /// </summary>
    private const string MapItems = """
        {"MapItemInfos":[
        {"Type":50,"SubType":"Pine","EnergyRequirement":10,"BaseRewards":[{"t":2,"st":1,"v":7},{"t":3,"st":30,"v":3}]},
        {"Type":50,"SubType":"Oak","InventoryRequirement":{"t":3,"st":1040,"v":1},"BaseRewards":[{"t":3,"st":30,"v":5}]},
        {"Type":60,"SubType":"Bramble","EnergyRequirement":100,"BaseRewards":[{"t":3,"st":30,"v":10}]},
        {"Type":70,"SubType":"Daisies","BaseRewards":[{"t":3,"st":30,"v":1}]},
        {"Type":80,"SubType":"Granite","EnergyRequirement":1,"LevelRequirement":12},
        {"Type":80,"SubType":"Marble","GemRequirement":3,"BaseRewards":[{"t":2,"st":1,"v":9}]},
        {"Type":80,"SubType":"Jade","GemRequirement":3,"InventoryRequirement":{"t":3,"st":1040,"v":1}},
        {"Type":90,"SubType":"Pine","EnergyRequirement":2},
        {"Type":90,"SubType":"Oak","EnergyRequirement":4},
        {"Type":100,"SubType":"Sea-Chest","BaseRewards":[{"t":2,"st":1,"v":20}]},
        {"Type":101,"SubType":"Strongbox","InventoryRequirement":{"t":3,"st":1040,"v":1},"BaseRewards":[{"t":2,"st":1,"v":20}]}]}
        """;

    private const string PineQuest = """
        {"StoryQuests":[{"QuestId":9001,"MapIndex":"TreasureIsland","TranslationKey":"Wood","ThumbnailName":"Task_Tree",
         "Tasks":[{"TaskId":1,"Type":"ClearMapItem","Target":1,"ThumbnailName":"Task_Tree",
         "TaskParameters":{"KeyList":["MapItemType","MapItemSubType"],"ValueList":["Tree","Pine"]}}]}]}
        """;

    /// <summary>Nobody brings presents either: their windows would lie over the map.</summary>
    private static readonly HttpAnswer NothingSold =
        new(HttpEnd.Finished, 200, "OK", "[]"u8.ToArray(), new Dictionary<string, string> { ["X-Gateway-Version"] = "1" });

    /// <summary>Those above, and what the party has with it.</summary>
    private static readonly int[] Goods = [Wood, Key, 60, 80, 170, 1100];

    private readonly TestGame _game;

    /// <param name="island">Where the party is.</param>
    /// <param name="energy">What the player begins with.</param>
    /// <param name="people">Only these of the party are there; none of them: all.</param>
    /// <param name="picture">The size of the picture to draw; none draws nothing.</param>
    /// <param name="prices">So many are shown at a time; none: as players see it.</param>
    /// <param name="isPineWanted">A quest asks for one.</param>
    /// <param name="change">Whatever else is different in the content.</param>
    public TouchGame(SmallIsland island, int energy = 50, string[]? people = null, (int, int)? picture = null, int? prices = null,
        bool isPineWanted = false, Action<TestContent>? change = null)
    {
        island.Sorted();
        _game = TestGame.Start(options =>
        {
            (options.Island, options.Level, options.Picture, options.WantsGemOffers) = (Index, 4, picture, true);
            options.Content = content =>
            {
                Add(island, content);
                if (isPineWanted) content.Add("collections", new() { ["StoryQuests"] = PineQuest });
                if (prices is { } most) content.SetRemoteValue("max_bubble_count", most);
                change?.Invoke(content);
            };
            options.Interceptor = request => request.Url.Contains("/packages", StringComparison.Ordinal) ? NothingSold : null;
        });
        foreach (var character in Get<ICharacterManager>().GetAllCharacters()
            .Where(character => people?.Contains(character.GetModel().TemplateName) == false))
            Get<ICharacterManager>().DespawnCharacter(character.GetModel());
        Give(ExchangeType.Score, ScoreType.Energy, energy);
        LookAt(8, 8);
    }

    public TestGame Whole => _game;
    public TestLoop Loop => _game.Loop;
    public SignalBus Signals => Get<SignalBus>();
    public CameraController Camera => Get<CameraController>();
    public IMapItemRemoveManager Removals => Get<IMapItemRemoveManager>();
    public BasicMapItemInteractionHandler Handler => Get<BasicMapItemInteractionHandler>();
    public ItemBubbles Bubbles => Handler.Bubbles;
    public int Energy => _game.Count(ExchangeType.Score, ScoreType.Energy);
    public int Coins => _game.Count(ExchangeType.Score, ScoreType.Coin);

    /// <summary>An empty island of 20 by 20 cells. The party stands round (9, 7).</summary>
    public static SmallIsland Island() => new SmallIsland(Index, 2).Square(20);

    public T Get<T>() => _game.Get<T>();
    public int Count(int resourceItem) => _game.Count(resourceItem);
    public void Give(int type, int subType, int value) => Get<InventoryManager>().SetValue(type, subType, value);
    public MapItem? ItemAt(int x, int y) => Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(x, y));

    /// <summary>From near.</summary>
    public void LookAt(int x, int y)
    {
        Camera.SetPositionAndZoom(new(x, y), 0);
        Loop.Frames(2);
    }

    /// <summary>The middle of the item that stands there, or of the bare cell, in pixels.</summary>
    public Vector2 PlaceOf(int x, int y) =>
        Camera.GetCamera().WorldToScreen(ItemAt(x, y)?.Renderers[0].Bounds.Center ?? new(x + 0.5f, 0, y + 0.5f));

    public void Tap(int x, int y) => Loop.Finger.Tap(PlaceOf(x, y));

    /// <summary>Until nobody works and nothing waits.</summary>
    public void UntilCleared(float maxSeconds = 40)
    {
        Loop.RunUntil(Removals.IsQueueEmpty, maxSeconds);
        Loop.Seconds(3);
    }

    /// <summary>Waits until everything that has changed is on the disk.</summary>
    public void Save()
    {
        var isSaved = false;
        Get<DataManager>().SyncData(false, _ => isSaved = true);
        Loop.RunUntil(() => isSaved);
    }

    public void Kill() => _game.Kill();

    /// <summary>Nobody has anything left to clear, and the map can be touched.</summary>
    public void AssertQuiet()
    {
        Assert.True(Removals.IsQueueEmpty());
        Assert.False(Get<IMapInteractionManager>().GetMapItemInteractionsLockBin().IsLocked());
        Assert.Empty(Loop.Errors);
    }

    public void Dispose() => _game.Dispose();

    private static void Add(SmallIsland island, TestContent content)
    {
        island.AddTo(content);
        island.AddGroundTo(content);
        content.Add("collections", new()
        {
            ["MapItems"] = MapItems,
            ["ResourceItems"] = $$"""{"ResourceItemInfos":[{{string.Join(',', Goods.Select(type => $$"""{"Type":{{type}},"Category":"Raw"}"""))}}]}""",
            ["Settings"] = """{"Settings":[{"Name":"Energy.Base.Max.Value","A":"50"},{"Name":"Energy.Add.Duration","A":"100000"}]}""",
        });
    }
}
