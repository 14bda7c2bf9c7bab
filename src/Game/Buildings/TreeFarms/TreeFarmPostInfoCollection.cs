using System.Text.Json.Serialization;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Buildings.TreeFarms;

/// <summary>The posts at which tree beds are bought.</summary>
public sealed class TreeFarmPostInfoCollection : ISerializationHooks, ILimitableInfoCollection
{
    public const string LIMIT_THUMBNAILS_BUNDLE_NAME = "limit-treefarm-thumbnails";

    public List<TreeFarmPostInfo> TreeFarmPostInfos { get; set; } = [];
    public Dictionary<string, TreeFarmPostInfo> TreeFarmPostInfosByType { get; private set; } = [];

    public void OnAfterDeserialize()
    {
        foreach (var info in TreeFarmPostInfos) info.SortLimits();
        TreeFarmPostInfosByType = TreeFarmPostInfos.ByType();
    }

    public IReadOnlyList<ILimitableInfo> GetLimitableInfoList() => TreeFarmPostInfos;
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
