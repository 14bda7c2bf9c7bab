using System.Text.Json.Serialization;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.TreeFarms;

/// <summary>The posts at which tree beds are bought.</summary>
[BuildingTable(TREEFARM_POST_INFO_COLLECTION_PATH, Kind = MapItemType.TreeFarmPost, SearchPlace = 12)]
public sealed class TreeFarmPostInfoCollection : InfoTable<TreeFarmPostInfo>, ILimitableInfoCollection
{
    public const string TREEFARM_POST_INFO_COLLECTION_PATH = "TreeFarmPosts";

    public const string LIMIT_THUMBNAILS_BUNDLE_NAME = DynamicSpriteBundleNames.LIMIT_TREEFARM_THUMBNAILS_BUNDLENAME;

    public List<TreeFarmPostInfo> TreeFarmPostInfos { get; set; } = [];
    public IReadOnlyDictionary<string, TreeFarmPostInfo> TreeFarmPostInfosByType => InfosByType;
    protected override List<TreeFarmPostInfo> Infos => TreeFarmPostInfos;

    public override void OnAfterDeserialize()
    {
        foreach (var info in TreeFarmPostInfos) info.SortLimits();
        base.OnAfterDeserialize();
    }

    public IReadOnlyList<ILimitableInfo> GetLimitableInfoList() => TreeFarmPostInfos;

    /// <summary>The same ones, for whoever asks how many of each tree they allow.</summary>
    public IReadOnlyList<TreeFarmPostInfo> GetItemLimitableInfoList() => TreeFarmPostInfos;
    public string GetLimitThumbnailsBundleName() => LIMIT_THUMBNAILS_BUNDLE_NAME;
}

public sealed class TreeFarmPostInfo : LevelUnlockableBuildingInfo, ILimitableInfo
{
    /// <summary>The kind of beds that belong to it.</summary>
    public string TreeFarmBedType { get; set; } = "";
    public List<LimitInfo> BedLimits { get; set; } = [];

    /// <summary>How many of each tree may stand there.</summary>
    public List<ItemLimitInfo> TreeLimits { get; set; } = [];

    /// <summary>By the tree. Of two rows the first one counts.</summary>
    [JsonIgnore] public Dictionary<int, ItemLimitInfo> ItemLimitInfosById { get; } = [];

    public IReadOnlyList<LimitInfo> GetLimitInfoList() => BedLimits;
    public string GetLimitableType() => Type;
    public IReadOnlyList<ItemLimitInfo> GetItemLimitInfoList() => TreeLimits;

    internal void SortLimits()
    {
        BedLimits.Sort();
        foreach (var tree in TreeLimits)
        {
            tree.LimitInfos.Sort();
            ItemLimitInfosById.TryAdd(tree.Type, tree);
        }
    }
}
