/*
 * Runs a whole game on a small square island that holds one watermill, and gives workshop tests
 * short calls for acting on it. The constructor puts the mill's recipes, upgrades and an optional
 * quest into the test content as JSON, starts the game, sets the stock to zero and creates the
 * production model. The properties then fetch managers and model from the running game at each
 * access and keep no copies. Begin talks to the production manager directly, while Open, Drag and
 * BuyAt go through the screen and let game time pass. Whoever creates it must dispose it, which
 * disposes the game.
 */
using System.Text.Json;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Tests.Buildings.Workshops;

/// <summary>The whole game on an island with nothing but a mill: feed takes 60 seconds, flour 90, a plank 30.</summary>
internal sealed class WorkshopGame : IDisposable
{
    public const int Wheat = 80;
    public const int Wood = 30;
    public const int Feed = 160;
    public const int Flour = 170;
    public const int Plank = 60;
    public const int SunLoaf = 2060;

    private const string Mill = "Watermill";
    /// <summary>
    /// A JSON object and not a quoted string, so it is put bare into the texts below. Keys and
    /// values belong together by position: MapItemType is ProductionBuilding, MapItemSubType is
    /// Watermill.
    /// </summary>
    private const string Target = """{"KeyList":["MapItemType","MapItemSubType"],"ValueList":["ProductionBuilding","Watermill"]}""";

    /// <summary>
    /// The item numbers repeat the constants above, because a constant string can take in other
    /// constant strings but no integers; change both together. With two dollar signs only double
    /// braces insert something, and single ones stay JSON. As an example, 4 wheat (80) become 2
    /// flour (170) in 90 seconds, and 2 flour become one sun loaf (2060) in 600.
    /// </summary>
    private const string Buildings = $$"""
        {"ProductionBuildings":[{"Id":1,"Type":"Watermill","TranslationKey":"building.Watermill","IsUpgradeOn":true,"InitialSlotCount":3,"MaxSlotCount":5,
        "Recipes":[
          {"Product":160,"ProductAmount":3,"TimeInSeconds":60,"Ingredients":[{"t":3,"st":80,"v":3}]},
          {"Product":170,"ProductAmount":2,"TimeInSeconds":90,"UnlockLevel":2,"Ingredients":[{"t":3,"st":80,"v":4}]},
          {"Product":60,"ProductAmount":1,"TimeInSeconds":30,"UnlockLevel":3,"Ingredients":[{"t":3,"st":30,"v":3}]},
          {"Product":2060,"ProductAmount":1,"TimeInSeconds":600,"UnlockLevel":3,"Ingredients":[{"t":3,"st":170,"v":2}]}],
        "UpgradeInfoList":[
          {"UnlockLevel":1,"RequiredItems":[{"t":2,"st":1,"v":20},{"t":3,"st":30,"v":4}],"Buffs":[{"BuffName":"SpeedUpProduction","BuffParameters":{{Target}},"Value":0.5}]},
          {"UnlockLevel":4,"RequiredItems":[{"t":3,"st":30,"v":4}],"Buffs":[{"BuffName":"AddProductionSlot","BuffParameters":{{Target}},"Value":1},
             {"BuffName":"ExtraProductionSlot","BuffParameters":{{Target}},"Value":1}]},
          {"UnlockLevel":99,"RequiredItems":[{"t":3,"st":30,"v":4}],"Buffs":[{"BuffName":"UnlockSuperProduct",
             "BuffParameters":{"KeyList":["MapItemType","MapItemSubType","ResourceItem"],"ValueList":["ProductionBuilding","Watermill","2060"]},"Value":1}]}]}]}
        """;

    /// <summary>
    /// The closing "]}]}" occurs just once in this text, and the constructor replaces it to append
    /// a second task. Another place with the same four characters would be replaced as well and
    /// break the JSON.
    /// </summary>
    private const string Story = $$"""
        {"StoryQuests":[{"QuestId":9001,"MapIndex":"TreasureIsland","TranslationKey":"A better mill","Tasks":[{"TaskId":1,"Type":"Upgrade","Target":1,"TaskParameters":{{Target}}}]}]}
        """;

    /// <summary>
    /// No JSON by itself: it begins with the comma after the first task and ends by closing the
    /// tasks, the quest, the list and the object that the replaced "]}]}" used to close. The "60"
    /// is Plank, written as text.
    /// </summary>
    private const string Planks =
        """,{"TaskId":2,"Type":"CraftResourceItem","Target":3,"TaskParameters":{"KeyList":["ResourceItemType"],"ValueList":["60"]}}]}]}""";

    private readonly TestGame _game;
    private readonly string _index;

    /// <param name="index">The island.</param>
    /// <param name="hasStory">A quest asks for a better mill.</param>
    /// <param name="wantsPlanks">And for planks.</param>
    /// <param name="level">None: the player has seen everything.</param>
    /// <param name="wantsGemOffers">See <see cref="TestGameOptions.WantsGemOffers"/>.</param>
    public WorkshopGame(
        string index = "TreasureIsland", bool hasStory = false, bool wantsPlanks = false, int? level = null, bool wantsGemOffers = true)
    {
        _index = index;
        var island = new SmallIsland(index, 2).Square(20);
        island.With(MapItemType.ProductionBuilding, Mill, 10, 12, width: 4, height: 4);
        _game = TestGame.Start(options =>
        {
            options.WantsGemOffers = wantsGemOffers;
            // Null keeps the level that the options came with.
            options.Level = level ?? options.Level;
            options.Island = index;
            options.Content = content =>
            {
                Add(island, content);
                // Island, mill and goods are in by now, so a game without a story only lacks the
                // quest collection.
                if (!hasStory) return;
                var story = wantsPlanks ? Story.Replace("]}]}", Planks, StringComparison.Ordinal) : Story;
                content.Add("collections", new() { ["StoryQuests"] = story });
            };
        });
        // Tests count from nothing. This needs the running game, because Give goes through its
        // inventory; the sun loaf isn't among the goods that are set.
        foreach (var item in (int[])[Wheat, Wood, Feed, Flour, Plank]) Give(item, 0);
        Production.InitializeProductionModel(Building);
    }

    public TestGame Game => _game;
    public IProductionManager Production => _game.Get<IProductionManager>();
    public IBuildingUpgradeManager Upgrades => _game.Get<IBuildingUpgradeManager>();
    /// <summary>
    /// Relies on the constructor having initialised the model for the same building.
    /// </summary>
    public ProductionModel Model => Production.GetProductionModel(Building)!;
    /// <summary>
    /// Found by the name in Place, whose last part is the position 10-12 that the constructor gives
    /// the mill. Move the mill and Place has to follow.
    /// </summary>
    public MapItemDefinition Building =>
        _game.Get<IMapPlacementDataManager>().GetMapDataModel(_index)!.MapItemDefinitionsByDefinitionId[Place];

    /// <summary>Its name for fingers.</summary>
    public const string Place = "ProductionBuilding_Watermill_2_10-12";

    public int Count(int item) => _game.Count(item);
    public int Gems => _game.Count(ExchangeType.Score, ScoreType.Gem);
    /// <summary>
    /// Sets the stock and doesn't add to it: Give(Wheat, 3) twice leaves 3.
    /// </summary>
    public void Give(int item, int amount) => _game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, item, amount);

    /// <summary>From now on the storage can be full of them.</summary>
    public void LetTakeRoom(params int[] items)
    {
        // The content declares the goods as Raw. This changes the item info that the running game
        // holds, so it lasts until the game ends.
        foreach (var item in items) _game.Get<ResourceItemManager>().GetResourceItemInfo(item).Category = ResourceItemCategory.Crafted;
    }

    public void Seconds(float seconds) => _game.Seconds(seconds);

    /// <summary>
    /// Throws unless exactly one recipe of the mill makes the product.
    /// </summary>
    public ProductionRecipe Recipe(int product) =>
        _game.Get<IBuildingInfoManager>().GetProductionBuildingInfo(Mill).Recipes.Single(recipe => recipe.Product == product);

    public void Begin(params int[] products)
    {
        // Started in the order given, and the first refusal fails the test with the product and
        // the game's reason. Ingredients must be in stock before: Begin(Feed) alone asks for 3
        // wheat.
        foreach (var product in products)
            Assert.True(Production.TryStartProduction(Building, Recipe(product), out var reason), $"{product}: {reason}");
    }

    /// <summary>The places that are in use, in the order in which they were begun: what, and the seconds until it is done.</summary>
    public string Plan => string.Join(", ", Model.Slots.Where(slot => slot.IsOccupied).OrderBy(slot => slot.ProducingStartOrder)
        .Select(slot => $"{slot.ResourceItemType} {Math.Round(Production.GetRemainingTime(Building, slot))}"));

    /// <summary>
    /// The first in the order of the slots, not of their start, if several make the same product;
    /// throws if none does.
    /// </summary>
    public ProductionSlotModel Slot(int product) => Model.Slots.First(slot => slot.ResourceItemType == product);

    public void Open()
    {
        _game.Tap(Place);
        // The popup gets a second to appear before it is looked for.
        Seconds(1);
        Assert.True(_game.IsShown(nameof(ProductionPopup)));
    }

    public void Drag(int recipe)
    {
        _game.Loop.Finger.Drag(_game.PlaceOf($"Recipe_{recipe}"), _game.PlaceOnMap(Place));
        Seconds(0.4f);
    }

    public void ReachNextLevel()
    {
        _game.GainLevel();
        Seconds(1);
    }

    /// <summary>Who wants to be asked before gems are spent says yes.</summary>
    public void BuyAt(string button)
    {
        _game.Tap(button);
        // Time for the question to come up before it is answered, and below for the purchase to go
        // through.
        Seconds(0.5f);
        _game.AgreeToSpendGems();
        Seconds(0.5f);
    }

    public void Dispose() => _game.Dispose();

    private static void Add(SmallIsland island, TestContent content)
    {
        island.AddTo(content);
        content.AddRow("generated-map-items", new("ProductionBuilding-Watermill", Engine.Assets.BundleRowKind.Template)
        {
            Use = "MapItem.Workshop",
            Arguments = new() { ["stages"] = JsonSerializer.SerializeToElement(new[] { "watermill-0", "watermill" }) },
        });
        // Each number becomes an entry such as {"Type":80,"Category":"Raw","GemValue":1}, joined
        // by commas. The sun loaf is added by hand, since it has a category of its own and no gem
        // value.
        int[] goods = [Wheat, Wood, Feed, Flour, Plank];
        content.Add("collections", new()
        {
            ["ProductionBuildings"] = Buildings,
            ["ResourceItems"] = $$"""
                {"ResourceItemInfos":[{{string.Join(',', goods.Select(type => $$"""{"Type":{{type}},"Category":"Raw","GemValue":1}"""))}},{"Type":2060,"Category":"SuperProduct"}]}
                """,
        });
    }
}
