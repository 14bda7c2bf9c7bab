using System.Text.Json.Serialization;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Map.Ambience;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Map.Model;

/// <summary>
/// A whole island as its designers made it. The game only writes there in which order some things are drawn; what the player changes
/// lies in the save.
/// </summary>
public sealed class MapDefinitions : IJsonOnDeserialized
{
    public string Index { get; set; } = "";
    public int OrderId { get; set; }
    public RectI MapRect { get; set; }
    public RectI CameraRect { get; set; }

    /// <summary>Limits the camera along the screen's sides instead of the map's.</summary>
    public bool LimitCamera2D { get; set; }

    public RectI CloudRect { get; set; }
    public Color CloudColor { get; set; } = Color.White;

    /// <summary>The light of the sun. The fourth number says how strong it is.</summary>
    public Color SunColor { get; set; } = Color.Clear;

    /// <summary>What the colours are multiplied by on the side away from the sun.</summary>
    public Color AirColor { get; set; } = Color.White;

    /// <summary>Where every walk begins: the reachable area grows from here, lost characters are put here.</summary>
    public Vector2I GridPivot { get; set; }

    public Vector2 ZoomHardLimits { get; set; }

    /// <summary>
    /// What the island shows first, to newcomers and to whoever shouldn't see again what they saw last. Without it they see the land round
    /// the party.
    /// </summary>
    public MapView? FirstView { get; set; }

    public NaturalStationaryElementType DefaultNaturalElement { get; set; }
    public List<MapItemDefinition> MapItemDefinitions { get; set; } = [];
    public List<MultipleItemDefinition> MultipleItemDefinitions { get; set; } = [];
    public List<MetaDefinitionItem> MetaDefinitionItems { get; set; } = [];
    public List<VisibilityGroupData> VisibilityGroups { get; set; } = [];
    public List<string> UsedMapItemSpriteAtlasNames { get; set; } = [];
    public List<MapCellItemSortData> MapCellItemSortDataList { get; set; } = [];
    public List<KeyValue<int, List<KeyValue<int, List<string>>>>> SerializedAllMapItemRewardDicts { get; set; } = [];
    public List<KeyValue<int, List<KeyValue<int, List<string>>>>> SerializedRespawnableMapItemRewardDicts { get; set; } = [];
    public List<StoryQuestInfo> SerializedRewardTypesOfQuests { get; set; } = [];

    /// <summary>The special chests, each with the number of the group that comes and goes with it.</summary>
    public Dictionary<string, int> SpecialChestGroups { get; set; } = new(StringComparer.Ordinal);

    /// <summary>What changes from afar, each with the things that change it once they are gone or mended.</summary>
    public Dictionary<string, List<string>> RemoteSwitchMapItems { get; set; } = new(StringComparer.Ordinal);

    /// <summary>The same as <see cref="MetaDefinitionItems"/>, for those who look for cells. Made when it is first needed.</summary>
    [JsonIgnore] public MapRemarks Remarks => field ??= new(MapRect, MetaDefinitionItems);

    [JsonIgnore] public Dictionary<string, MapItemDefinition> MapItemDefinitionsById { get; } = new(StringComparer.Ordinal);
    [JsonIgnore] public Dictionary<string, MultipleItemDefinition> MultipleItemDefinitionById { get; } = new(StringComparer.Ordinal);

    /// <summary>Reward type, then subtype, to the items that pay it.</summary>
    [JsonIgnore] public Dictionary<int, MapItemsOfRewardSubType> AllMapItemRewardDictsOfRewardType { get; } = [];
    [JsonIgnore] public Dictionary<int, MapItemsOfRewardSubType> RespawnableMapItemRewardDictsOfRewardType { get; } = [];

    /// <summary>Reward subtype to the quests that pay it.</summary>
    [JsonIgnore] public Dictionary<int, List<StoryQuestInfo>> RewardTypesOfQuests { get; } = [];
    [JsonIgnore] public Dictionary<MapItemType, List<MapItemDefinition>> RespawnableMapItemDefinitionsByType { get; } = [];
    [JsonIgnore] public Dictionary<Vector2I, int> MapCellSortDataMap { get; } = [];

    public void OnDeserialized()
    {
        IndexQuests();
        IndexItems();
        IndexRewards(SerializedAllMapItemRewardDicts, AllMapItemRewardDictsOfRewardType);
        IndexRewards(SerializedRespawnableMapItemRewardDicts, RespawnableMapItemRewardDictsOfRewardType);
        MapCellSortDataMap.EnsureCapacity(MapCellItemSortDataList.Count);
        foreach (var cell in MapCellItemSortDataList) MapCellSortDataMap.Add(cell.Position, cell.SortOrder);
    }

    private void IndexQuests()
    {
        foreach (var quest in SerializedRewardTypesOfQuests)
            foreach (var reward in quest.Rewards)
                RewardTypesOfQuests.GetOrCreate(reward.SubType).Add(quest);
    }

    private void IndexItems()
    {
        foreach (var item in MapItemDefinitions)
        {
            MapItemDefinitionsById[item.Id!] = item; // an authored item always has its id
            if (item.IsRespawnable) RespawnableMapItemDefinitionsByType.GetOrCreate(item.ItemType).Add(item);
        }

        foreach (var item in MultipleItemDefinitions) MultipleItemDefinitionById[item.Id] = item;
    }

    private void IndexRewards(
        List<KeyValue<int, List<KeyValue<int, List<string>>>>> stored, Dictionary<int, MapItemsOfRewardSubType> index)
    {
        foreach (var rewardType in stored)
        {
            var itemsBySubType = index.GetOrCreate(rewardType.Key);
            foreach (var subType in rewardType.Value ?? [])
                itemsBySubType.GetOrCreate(subType.Key).AddRange((subType.Value ?? []).Select(id => MapItemDefinitionsById[id]));
        }
    }
}

/// <summary>Reward subtype to the items that pay it.</summary>
public sealed class MapItemsOfRewardSubType : Dictionary<int, List<MapItemDefinition>>;

/// <summary>A place in the middle of the screen. At zoom 0 it is seen from nearest by, at 1 from farthest off.</summary>
public sealed record MapView(Vector2I Cell, float Zoom);

/// <summary>Where in the order of drawing a cell stands.</summary>
public sealed record MapCellItemSortData(Vector2I Position, int SortOrder);
