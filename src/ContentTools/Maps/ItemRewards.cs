using System.Text.Json;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Collections;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.ContentTools.Maps;

/// <summary>What clearing items and finishing quests pays, so that the game can show the way to whatever a player lacks.</summary>
public sealed class ItemRewards
{
    private readonly Dictionary<(MapItemType, string), List<ExchangeData>> _byKind = [];
    private readonly List<StoryQuestInfo> _quests;

    public ItemRewards(ContentFolders folders)
    {
        foreach (var info in Read<MapItemInfoCollection>(folders, "MapItems").MapItemInfos) _byKind[(info.Type, info.SubType)] = info.BaseRewards;
        _quests = Read<StoryQuestCollection>(folders, "StoryQuests").StoryQuests;
    }

    public bool PaysResource(MapItemDefinition item) => RewardsOf(item).Exists(reward => reward.Type == ExchangeType.ResourceItem);

    public List<StoryQuestInfo> QuestsOn(string map) => _quests.FindAll(quest => quest.MapIndex == map);

    public List<KeyValue<int, List<KeyValue<int, List<string>>>>> IndexOf(IEnumerable<MapItemDefinition> items)
    {
        var payments = from item in items
                       from reward in RewardsOf(item)
                       select (reward.Type, reward.SubType, Id: item.Id!);
        return
        [
            .. payments.GroupBy(payment => payment.Type).OrderBy(type => type.Key).Select(type => new KeyValue<int, List<KeyValue<int, List<string>>>>(
                type.Key,
                [.. type.GroupBy(payment => payment.SubType).OrderBy(subType => subType.Key).Select(subType =>
                    new KeyValue<int, List<string>>(subType.Key, [.. subType.Select(payment => payment.Id)]))])),
        ];
    }

    private List<ExchangeData> RewardsOf(MapItemDefinition item) => _byKind.GetValueOrDefault((item.ItemType, item.ItemSubType)) ?? [];

    private static T Read<T>(ContentFolders folders, string collection) where T : new()
    {
        var folder = Path.Combine(folders.Sources, "collections");
        string[] files = Directory.Exists(folder) ? [.. Directory.GetFiles(folder, collection + ".json").Concat(Directory.GetFiles(folder, collection + ".*.json"))] : [];
        if (files.Length == 0) return new();
        try
        {
            return CollectionJoiner.Join(collection, files).Deserialize<T>(ContentFormat.Options)!;
        }
        catch (JsonException mistake)
        {
            throw new ContentException($"Collection \"{collection}\": {mistake.Message}");
        }
    }
}
