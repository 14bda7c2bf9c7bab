using System.Globalization;
using System.Text.Json;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Start;

/// <summary>
/// A save in which an island lies open, for those who work on it, look at it or test it: the story is over, so that every
/// gate opens. It belongs to a new player in a data folder of its own.
/// </summary>
public static class OpenIsland
{
    /// <summary>All buildings are to be had, if not each of their recipes and improvements.</summary>
    public const int HighLevel = 25;

    private static readonly Dictionary<string, int> Goods = new()
    {
        [InventoryKeys.Of(GoodsIds.Wheat)] = 20,
        [InventoryKeys.Of(GoodsIds.Flour)] = 10,
        [InventoryKeys.Of(GoodsIds.Plank)] = 6,
    };

    /// <summary>Where the story lets them step ashore, in the order of the journey.</summary>
    private static readonly (string Map, (string Name, int X, int Y)[] People)[] Party =
    [
        (MapTypeHelper.BaseMapIndex, [("Maren", 4, 79), ("Arlen", 8, 82), ("Tobo", 9, 77)]),
        (MapTypeHelper.FirstExpeditionIndex, [("Maren", 8, 7), ("Arlen", 10, 7), ("Tobo", 10, 5)]),
        ("GardensOfGold", [("Maren", 6, 30), ("Arlen", 9, 31), ("Tobo", 9, 29)]),
        ("BramsDen", [("Maren", 42, 9), ("Arlen", 45, 10), ("Tobo", 45, 8)]),
        ("GlimmerLake", [("Maren", 7, 24), ("Arlen", 10, 25), ("Tobo", 10, 23)]),
        ("HiddenLibrary", [("Maren", 11, 12), ("Arlen", 14, 13), ("Tobo", 14, 11)]),
    ];

    /// <summary>The islands that can lie open.</summary>
    public static IEnumerable<string> Names => Party.Select(map => map.Map);

    /// <summary>What the save of the new player begins with, by keyword; everything else is as usual.</summary>
    /// <param name="island">Where the game starts, such as "Base" or "TreasureIsland".</param>
    /// <param name="contentFolder">Tells which quests there are.</param>
    /// <param name="level">Of the player.</param>
    /// <exception cref="ArgumentException">There is no such island.</exception>
    public static IReadOnlyDictionary<string, string> SaveFor(string island, string contentFolder, int level = HighLevel)
    {
        if (!Names.Contains(island)) throw new ArgumentException($"No island \"{island}\" can be opened, only {string.Join(", ", Names)}");
        var records = new Dictionary<string, SerializableData>
        {
            [WispDataConstants.WISPDATA_KEYWORD_COMMON] = new WispCommonData { Level = level, Name = WispCommonData.NoName, AvatarId = -1 },
            [WispDataConstants.WISPDATA_KEYWORD_INVENTORY] = Inventory(),
            [WispDataConstants.WISPDATA_KEYWORD_STORYQUESTS] = new WispStoryQuestsData
            {
                FinishedQuestsDict = QuestsOf(contentFolder).ToDictionary(id => id.ToString(CultureInfo.InvariantCulture)),
            },
            [WispDataConstants.WISPDATA_KEYWORD_EXPEDITIONS] = Expeditions(island),
            [WispDataConstants.WISPDATA_KEYWORD_SAILBUILDINGS] = Ship(),
            [WispDataConstants.WISPDATA_KEYWORD_DAILYGIFT] = new WispDailyGiftData { LastClaimedDay = 1 }, // no window in the way
            [WispDataConstants.WISPDATA_KEYWORD_CHARACTERLASTSTATESBYMAP] = new WispCharacterLastStatesByMapData
            {
                CharacterLastStatesOfMap = Party.ToDictionary(map => map.Map, map => PeopleOn(map.Map, map.People)),
            },
        };
        foreach (var record in records.Values) record.Serialize();
        return records.ToDictionary(record => record.Key,
            record => JsonSerializer.Serialize(record.Value, record.Value.GetType(), SaveJson.Options));
    }

    private static WispInventoryData Inventory() => new()
    {
        Stage = 1,
        Score = new()
        {
            [InventoryKeys.Of(ScoreType.Coin)] = 150,
            [InventoryKeys.Of(ScoreType.Gem)] = 30,
            [InventoryKeys.Of(ScoreType.Energy)] = 50,
            [InventoryKeys.Of(ScoreType.MaxEnergy)] = 50,
        },
        ResourceItem = Goods,
        PowerUp = new()
        {
            [InventoryKeys.Of(PowerUpType.DynamiteSmall)] = 1,
            [InventoryKeys.Of(PowerUpType.EncounterPotion)] = 1,
        },
    };

    /// <summary>She reaches every island that there is.</summary>
    private static WispSailBuildingsData Ship() =>
        new() { SailBuildings = [new() { Subtype = SailBuildingModel.DefaultSubtype, Stage = Party.Length - 1 }] };

    /// <summary>
    /// Beside the cove one island is played at a time; to those before it they can sail back, and the story has opened those after it.
    /// </summary>
    private static WispExpeditionsData Expeditions(string island)
    {
        var played = island == MapTypeHelper.BaseMapIndex ? MapTypeHelper.FirstExpeditionIndex : island;
        string[] journey = [MapTypeHelper.TutorialMapIndex, .. Party.Select(map => map.Map)];
        return new()
        {
            Expeditions = journey.Select((map, order) => new WispExpeditionData
            {
                MapIndex = map,
                MapOrder = order,
                State = (int)(map == played || map == MapTypeHelper.BaseMapIndex ? ExpeditionState.Playing
                    : map == MapTypeHelper.TutorialMapIndex ? ExpeditionState.Finished
                    : order < Array.IndexOf(journey, played) ? ExpeditionState.Completed : ExpeditionState.Activated),
            }).ToDictionary(map => map.MapIndex!),
            LastSeenMapIndex = island,
            LastActivatedMapIndex = journey[^1],
            LastUnlockedMapIndex = played,
        };
    }

    private static WispCharacterLastStatesOfMapData PeopleOn(string map, (string Name, int X, int Y)[] people) => new()
    {
        MapIndex = map,
        CharacterLastStates =
            [.. people.Select(person =>
            new WispCharacterLastStateData { TemplateName = person.Name, X = person.X, Y = person.Y, Rotation = 180 })],
    };

    private static IEnumerable<int> QuestsOf(string contentFolder)
    {
        var collections = Path.Combine(contentFolder, BundleNameProvider.Tables);
        var contents =
            JsonSerializer.Deserialize<BundleFile>(File.ReadAllText(Path.Combine(collections, BundleFile.Name)), BundleFile.Json)!;
        var table = ContentTableAttribute.NameOf(typeof(StoryQuestCollection));
        if (contents.Rows.FirstOrDefault(row => row.Name == table)?.File is not { } file) return [];
        using var quests = JsonDocument.Parse(File.ReadAllText(Path.Combine(collections, file)));
        return [.. quests.RootElement.GetProperty(nameof(StoryQuestCollection.StoryQuests)).EnumerateArray()
            .Select(quest => quest.GetProperty(nameof(StoryQuestInfo.QuestId)).GetInt32())];
    }
}
