using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>The posts at which beds are bought.</summary>
[BuildingTable(FARM_POST_INFO_COLLECTION_PATH, Kind = MapItemType.FarmPost, SearchPlace = 6)]
public sealed class FarmPostInfoCollection : InfoTable<FarmPostInfo>, ILimitableInfoCollection
{
    public const string FARM_POST_INFO_COLLECTION_PATH = "FarmPosts";

    public const string LIMIT_THUMBNAILS_BUNDLE_NAME = DynamicSpriteBundleNames.LIMIT_FARM_THUMBNAILS_BUNDLENAME;

    public List<FarmPostInfo> FarmPostInfos { get; set; } = [];
    public IReadOnlyDictionary<string, FarmPostInfo> FarmPostInfosByType => InfosByType;
    protected override List<FarmPostInfo> Infos => FarmPostInfos;

    public override void OnAfterDeserialize()
    {
        foreach (var info in FarmPostInfos) info.Limits.Sort();
        base.OnAfterDeserialize();
    }

    public IReadOnlyList<ILimitableInfo> GetLimitableInfoList() => FarmPostInfos;
    public string GetLimitThumbnailsBundleName() => LIMIT_THUMBNAILS_BUNDLE_NAME;
}

public sealed class FarmPostInfo : LevelUnlockableBuildingInfo, ILimitableInfo
{
    /// <summary>The kind of beds that belong to it.</summary>
    public string FarmBuildingType { get; set; } = "";
    public List<LimitInfo> Limits { get; set; } = [];

    /// <summary>So many beds a player of this level may have.</summary>
    public int LimitAt(int level) => LimitHelper.GetLimit(Limits, level, isSorted: true);

    /// <summary>The next level that allows more; none if there is none.</summary>
    public LimitInfo? NextLimitAfter(int level) => LimitHelper.GetNextAvailableLimitInfo(Limits, level, isSorted: true);

    public IReadOnlyList<LimitInfo> GetLimitInfoList() => Limits;
    public string GetLimitableType() => Type;
}
