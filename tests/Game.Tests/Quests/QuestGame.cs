/*
 * Starts the whole game on a made-up island and drives it for the tests. The constructor lays out
 * the map, fills the content tables from the JSON texts below, and hands both to TestGame, which
 * this class owns until Dispose. Options change those texts by plain replacement or by edits to
 * the parsed table. Services are fetched from the running game whenever they are asked for, and
 * many methods pass straight on to TestGame. ReportPine, FinishStep and MendBridge move the story
 * on without taps, while OpenRuin goes through the window that a player would see.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tests.Quests;

/// <summary>The whole game on a small island with a short story: clear two pines, then mend a bridge in two steps.</summary>
internal sealed class QuestGame : IDisposable
{
    /// <summary>
    /// The quest numbers stand again as literals in Story, and those of wood and rope in the JSON
    /// texts, so a change here must be made there, too.
    /// </summary>
    public const int Pines = 9001;
    public const int Bridge = 9002;
    public const int Later = 9003;
    public const int Wood = 30;
    public const int Rope = 1110;
    private const string Index = "TreasureIsland";

    /// <summary>
    /// RequiredQuestIds holds what must be finished before a quest opens. The last one also wants
    /// level 5, one more than the constructor's default, so it stays closed unless a test raises
    /// the level. Add replaces exact pieces of this text: a new space or another order of fields
    /// there would make a replacement find nothing, without an error.
    /// </summary>
    private const string Story = """
        {"StoryQuests":[
        {"QuestId":9001,"MapIndex":"TreasureIsland","TranslationKey":"Wood for a bridge","ThumbnailName":"Task_Tree",
         "Tasks":[{"TaskId":1,"Type":"ClearMapItem","Target":2,"ThumbnailName":"Task_Tree","TaskParameters":{"KeyList":["MapItemType","MapItemSubType"],"ValueList":["Tree","Pine"]}}],
         "Rewards":[{"t":2,"st":1,"v":10},{"t":3,"st":30,"v":3},{"t":2,"st":2,"v":1}]},
        {"QuestId":9002,"MapIndex":"TreasureIsland","TranslationKey":"Mend the bridge","ThumbnailName":"Task_Building","RequiredQuestIds":[9001],
         "Tasks":[{"TaskId":1,"Type":"RestoreMapItem","Target":1,"ThumbnailName":"Task_RestorableBuilding","TaskParameters":{"KeyList":["MapIndex","MapItemType","MapItemSubType"],"ValueList":["TreasureIsland","RestorableBuilding","TestBridge"]}}],
         "Rewards":[{"t":2,"st":1,"v":20}]},
        {"QuestId":9003,"MapIndex":"TreasureIsland","TranslationKey":"Grow up","RequiredQuestIds":[9001,9002],"RequiredLevel":5,
         "Tasks":[{"TaskId":1,"Type":"ClearAnyMapItem","Target":9,"TaskParameters":{"KeyList":["MapIndex"],"ValueList":["TreasureIsland"]}}]}]}
        """;

    /// <summary>
    /// The steps cost four wood and two ropes, then six wood. The first list of ingredients must
    /// stay the one place where an amount of 2 closes a list, because Add puts the toll there.
    /// </summary>
    private const string Buildings = """
        {"RestorableBuildings":[{"Id":7,"Type":"TestBridge","TranslationKey":"The old bridge","NavigatableAfterRestoration":true,"RestorationRequirements":[
        {"Ingredients":[{"t":3,"st":30,"v":4},{"t":3,"st":1110,"v":2}],"Rewards":[{"t":2,"st":1,"v":5}],"RestoreButtonTranslationKey":"Set the posts"},
        {"Ingredients":[{"t":3,"st":30,"v":6}],"Rewards":[{"t":2,"st":2,"v":1}],"RestoreButtonTranslationKey":"Lay the boards"}]}]}
        """;

    private readonly TestGame _game;

    /// <param name="picture">The size of the window, if pictures are to be taken.</param>
    /// <param name="bridges">How many bridges the second quest wants.</param>
    /// <param name="toll">Coins that the first step of a bridge costs, too.</param>
    /// <param name="brambles">So many grow there that no quest wants.</param>
    /// <param name="scene">Follows the first quest.</param>
    /// <param name="level">Of the player.</param>
    /// <param name="isStaff">The player works on the game.</param>
    /// <param name="isBrambleFirst">The first quest wants a bramble cleared before its pines.</param>
    /// <param name="areBothOpen">The second quest doesn't wait for the first.</param>
    /// <param name="secondsToHesitate">After that the player is taken not to know what comes next.</param>
    public QuestGame((int, int)? picture = null, int bridges = 1, int toll = 0, int brambles = 0, CutsceneInfo? scene = null, int level = 4,
        bool isStaff = false, string secondsToHesitate = "0", bool isBrambleFirst = false, bool areBothOpen = false)
    {
        var island = new SmallIsland(Index, 2).Square(20);
        island.With(MapItemType.Tree, "Pine", 12, 8).With(MapItemType.Tree, "Pine", 13, 11)
            .With(MapItemType.RestorableBuilding, "TestBridge", 10, 13, width: 4, height: 2);
        // They run along a diagonal: three brambles stand at (10, 7), (11, 6) and (12, 5). From
        // the ninth on, y would be negative.
        for (var i = 0; i < brambles; i++) island.With(MapItemType.Bush, "Bramble", 10 + i, 7 - i);
        _game = TestGame.Start(options =>
        {
            options.WantsGemOffers = true;
            options.Settings[RestingPlayer.SecondsToHesitateKey] = secondsToHesitate;
            (options.Island, options.Level, options.Picture, options.IsStaff) = (Index, level, picture, isStaff);
            options.Content = content =>
            {
                // Comes first because the changes below work on the StoryQuests table that it
                // fills.
                Add(island, content, bridges, toll, scene?.Name);
                if (isBrambleFirst) content.ChangeTable("StoryQuests", PutBrambleFirst);
                // The row at index 1 is the bridge. The last quest keeps its own conditions.
                if (areBothOpen)
                    content.ChangeTable("StoryQuests", table => table["StoryQuests"]![1]!.AsObject().Remove("RequiredQuestIds"));
                // Add has put the scene's name into the first quest; this supplies the scene that
                // the name refers to.
                if (scene != null) SmallStory.AddTo(content, [scene]);
            };
        });
        // Gives the tests the same view to start from, and two frames pass before they act on it.
        Get<CameraController>().SetPositionAndZoom(new(10, 10), 0.2f);
        Frames(2);
    }

    public TestLoop Loop => _game.Loop;
    public IEnumerable<string> Errors => _game.Errors;
    public StoryQuestManager Quests => Get<StoryQuestManager>();
    public StoryQuestsArea List => Get<StoryQuestsArea>();
    public IRestorationManager Restorations => Get<IRestorationManager>();
    /// <summary>
    /// The key ends in the cell, 10-13, where the constructor puts the bridge. Whoever moves the
    /// bridge must change the key as well.
    /// </summary>
    public MapItemDefinition Ruin =>
        Get<IMapPlacementDataManager>().GetMapDataModel(Index)!.MapItemDefinitionsByDefinitionId["RestorableBuilding_TestBridge_2_10-13"];
    /// <summary>
    /// Looks the item up by its cell, so it needs an active map on which the ruin has been placed.
    /// </summary>
    public MapItem RuinOnMap => Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(Ruin.Rect.Position)!;
    public int Coins => _game.Count(ExchangeType.Score, ScoreType.Coin);
    public int Gems => _game.Count(ExchangeType.Score, ScoreType.Gem);

    public T Get<T>() => _game.Get<T>();
    public int Count(int item) => _game.Count(item);
    /// <summary>
    /// Sets the amount held instead of adding to it: after Give(Wood, 10) there are ten, whatever
    /// was there before.
    /// </summary>
    public void Give(int item, int amount) => Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, item, amount);
    public void Frames(int count) => _game.Frames(count);
    public void Seconds(float seconds) => _game.Seconds(seconds);
    public void RunUntil(Func<bool> condition, float maxSeconds = 20) => _game.RunUntil(condition, maxSeconds);
    public void Tap(string thing) => _game.Tap(thing);
    public void Press(Key key) => _game.Press(key);
    public void TapIn(string whole, string part) => _game.TapIn(whole, part);
    public Vector2 PlaceOf(string thing) => _game.PlaceOf(thing);
    public Vector2 PlaceOnMap(string item) => _game.PlaceOnMap(item);
    public bool IsShown(string name) => _game.IsShown(name);
    public void CloseFor(double seconds) => _game.CloseFor(seconds);
    public void Kill() => _game.Kill();
    public string TextAtMouse(Component thing) => _game.TextAtMouse(thing);
    public void TapTitleAway() => _game.TapTitleAway();

    /// <summary>As if the player had cleared one.</summary>
    public void ReportPine(int amount = 1, QuestNotifyStrategy strategy = QuestNotifyStrategy.Adding)
    {
        // The keys and values are those of the first quest's task, which is how the progress finds
        // it. An amount of 2 meets the whole target at once. No pine is removed from the map by
        // this.
        var parameters = new KeyValueParameters("MapItemType:Tree_MapItemSubType:Pine_");
        Get<TaskNotifyService>().NotifyProgress(TaskType.ClearMapItem, parameters, amount, strategy);
    }

    /// <summary>Pays the present step of the bridge with what the player has.</summary>
    public void FinishStep()
    {
        // The next line reads the progress of this model, so it has to exist by then; the second
        // step finds it already there.
        Restorations.AddMapItemRestorationModelIfNotExists(Ruin);
        Assert.True(Get<PartialProgressManager>().TryGiveRemainingRequirements(Restorations.GetPartialProgressModel(Ruin)!, 0));
        // The goods were handed over just above, so finishing must not charge for them again. As
        // both calls are asserted, a lack of goods shows up here and not in some later check.
        Assert.True(Restorations.FinishRestorationStage(Ruin, payRequirementsImmediately: false));
    }

    /// <summary>
    /// Ten wood cover the four and the six of the two steps, and the ropes go into the first. No
    /// coins are given, so with a toll the player must have them already.
    /// </summary>
    public void MendBridge()
    {
        Give(Wood, 10);
        Give(Rope, 2);
        FinishStep();
        FinishStep();
    }

    /// <summary>Taps the bridge and waits for its window.</summary>
    public void OpenRuin()
    {
        // The signal takes the place of a touch, so no point on the screen has to be worked out.
        Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(RuinOnMap));
        RunUntil(() => IsShown("RestorationPopup"));
        // Gives the window a little longer after it first counts as shown, so that a test doesn't
        // tap into it at once.
        Seconds(0.6f);
    }

    /// <summary>
    /// Buildings marks the bridge as navigable after its restoration, so the answer for a cell on
    /// it can change once both steps are done.
    /// </summary>
    public bool IsWalkable(int x, int y) =>
        Get<INavigationManager>().IsCellInNavGroup(Index, new(x, y), NavigationGroupType.Reachable, allowDirtiedMap: false);

    /// <summary>Waits until everything that has changed is on the disk.</summary>
    public void Save()
    {
        // The callback may come some frames later. RunUntil keeps the game running until then, for
        // 20 seconds at most.
        var isSaved = false;
        Get<DataManager>().SyncData(false, _ => isSaved = true);
        RunUntil(() => isSaved);
    }

    public void Dispose() => _game.Dispose();

    private static void PutBrambleFirst(JsonNode table)
    {
        var tasks = table["StoryQuests"]![0]!["Tasks"]!.AsArray();
        // Works on a copy made through text, because a JSON node can't have two parents. The copy
        // becomes task 2 with a target of 1, and the pines' task is told to come after task 2.
        var bramble = JsonNode.Parse(tasks[0]!.ToJsonString().Replace("Tree\",\"Pine", "Bush\",\"Bramble", StringComparison.Ordinal))!;
        (bramble["TaskId"], bramble["Target"], tasks[0]!["AfterTaskId"]) = (2, 1, 2);
        // Inserted last, since this moves the pines from index 0 to 1 and the lines above reach
        // them by index 0.
        tasks.Insert(0, bramble);
    }

    private static void Add(SmallIsland island, TestContent content, int bridges, int toll, string? scene)
    {
        island.AddTo(content);
        // Two steps make three stages, hence three entries: the first name serves before and after
        // the first step, the last one when the bridge is whole.
        content.AddRow("generated-map-items", new("RestorableBuilding-TestBridge", BundleRowKind.Template)
        {
            Use = RestorableTemplates.Restorable,
            Arguments = new() { ["stages"] = JsonSerializer.SerializeToElement((string[])["bridge-0", "bridge-0", "bridge"]) },
        });
        // These become the rows of ResourceItems below. Wood and rope have to be among them, as
        // the bridge is paid for with both.
        int[] goods = [Wood, Rope, 60, 80, 170];
        // With three bridges, the RestoreMapItem target in Story turns from 1 into 3. With a toll
        // of 7, the first step asks for four wood, two ropes and seven coins, while the second
        // stays as it is. A cleared pine yields one wood; the bramble's row names no reward.
        content.Add("collections", new()
        {
            ["StoryQuests"] =
                Story.Replace("\"RestoreMapItem\",\"Target\":1", $"\"RestoreMapItem\",\"Target\":{bridges}", StringComparison.Ordinal)
                .Replace("\"QuestId\":9001,", $"\"QuestId\":9001,\"PostCutsceneName\":\"{scene}\",", StringComparison.Ordinal),
            ["RestorableBuildings"] = toll == 0
                ? Buildings
                : Buildings.Replace("\"v\":2}],", $"\"v\":2}},{{\"t\":2,\"st\":1,\"v\":{toll}}}],", StringComparison.Ordinal),
            ["MapItems"] = """{"MapItemInfos":[{"Type":50,"SubType":"Pine","EnergyRequirement":1,"BaseRewards":[{"t":3,"st":30,"v":1}]},{"Type":60,"SubType":"Bramble","EnergyRequirement":1}]}""",
            ["ResourceItems"] = $$"""{"ResourceItemInfos":[{{string.Join(',', goods.Select(type => $$"""{"Type":{{type}},"Category":"Raw","GemValue":1}"""))}}]}""",
        });
    }
}
