/*
 * Answers which items pay what, and which ones quests count. The constructor reads four tables
 * once into lookups, and the other instance methods only query these, so a later change to a table
 * needs a new instance. SourcesIn names the same four tables, and the two lists have to stay in
 * step. Rewards are found by type and sub-type, while what quests count is also bound to a map.
 */
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Collections;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Live.Tides;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.ContentTools.Maps;

/// <summary>What clearing items and finishing quests pays, so that the game can show the way to whatever a player lacks.</summary>
public sealed class ItemRewards
{
    private readonly Dictionary<(MapItemType, string), List<ExchangeData>> _byKind = [];
    private readonly List<StoryQuestInfo> _quests;
    private readonly HashSet<(string Map, string Kind)> _countedAside;
    private readonly HashSet<(string Map, MapItemType Type)> _countedByTides;

    public ItemRewards(ContentFolders folders)
    {
        // Where two rows share type and sub-type, the later one replaces the rewards of the
        // earlier.
        foreach (var info in CollectionsBundle.Read<MapItemInfoCollection>(folders).MapItemInfos)
            _byKind[(info.Type, info.SubType)] = info.BaseRewards;
        _quests = CollectionsBundle.Read<StoryQuestCollection>(folders).StoryQuests;
        _countedAside = [.. CountedBySideQuests(CollectionsBundle.Read<MapSideQuestsCollection>(folders))];
        _countedByTides = [.. CountedByTides(CollectionsBundle.Read<PeriodicQuestEventCollection>(folders))];
    }

    /// <summary>All tables that have a hand in it, as recipes name them.</summary>
    public static IEnumerable<string> SourcesIn(ContentFolders folders) => CollectionsBundle.SourcesOf(folders,
        ContentTables.NameOf<MapItemInfoCollection>(), ContentTables.NameOf<StoryQuestCollection>(),
        ContentTables.NameOf<MapSideQuestsCollection>(), ContentTables.NameOf<PeriodicQuestEventCollection>());

    public bool PaysResource(MapItemDefinition item) => RewardsOf(item).Exists(reward => reward.Type == ExchangeType.ResourceItem);

    /// <summary>A side quest of its island wants many of them, or a tide again and again, whatever they pay.</summary>
    public bool IsCountedAside(MapItemDefinition item) =>
        _countedAside.Contains((item.MapIndex, ItemKind.NameOf(item))) || _countedByTides.Contains((item.MapIndex, item.ItemType));

    public List<StoryQuestInfo> QuestsOn(string map) => _quests.FindAll(quest => quest.MapIndex == map);

    /// <summary>
    /// Groups by reward type, then by reward sub-type, down to the ids of the items that pay it. If
    /// items a and b both pay (1, 5) and b also pays (1, 7), the result is 1: {5: [a, b], 7: [b]}.
    /// Types and sub-types are sorted, ids keep the order of the items. An item that lists the same
    /// reward twice has its id there twice.
    /// </summary>
    public List<KeyValue<int, List<KeyValue<int, List<string>>>>> IndexOf(IEnumerable<MapItemDefinition> items)
    {
        var payments = from item in items
                       from reward in RewardsOf(item)
                       select (reward.Type, reward.SubType, Id: item.Id);
        return
        [
            .. payments.GroupBy(payment => payment.Type).OrderBy(type => type.Key)
                .Select(type => new KeyValue<int, List<KeyValue<int, List<string>>>>(
                type.Key,
                [.. type.GroupBy(payment => payment.SubType).OrderBy(subType => subType.Key).Select(subType =>
                    new KeyValue<int, List<string>>(subType.Key, [.. subType.Select(payment => payment.Id)]))])),
        ];
    }

    /// <summary>
    /// The names come from ItemKind.NameOf here as in IsCountedAside, so that the two match as
    /// plain strings.
    /// </summary>
    private static IEnumerable<(string Map, string Kind)> CountedBySideQuests(MapSideQuestsCollection wishes) =>
        from quest in wishes.MapSideQuests.SelectMany(island => island.MapSideQuestInfos)
        from task in quest.Tasks
        where task.Type == nameof(TaskType.ClearMapItem)
        select (quest.MapIndex, ItemKind.NameOf(task.ItemType(), task.SubType()));

    /// <summary>
    /// These tasks name a type without a sub-type, so one of them counts every kind of that type on
    /// its map. That is why they have a set of their own.
    /// </summary>
    private static IEnumerable<(string Map, MapItemType Type)> CountedByTides(PeriodicQuestEventCollection tides) =>
        from week in tides.Events
        from day in week.QuestGroups
        from quest in day.QuestSetList.SelectMany(set => set.QuestList)
        from task in quest.Tasks
        where task.Type == nameof(TaskType.ClearMapItemType)
        select (quest.MapIndex, task.ItemType());

    /// <summary>
    /// A kind without a row pays nothing: callers get an empty list, not null.
    /// </summary>
    private List<ExchangeData> RewardsOf(MapItemDefinition item) => _byKind.GetValueOrDefault((item.ItemType, item.ItemSubType)) ?? [];
}
