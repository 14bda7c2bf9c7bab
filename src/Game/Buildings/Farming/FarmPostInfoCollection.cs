using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>The posts at which beds are bought and moved.</summary>
public sealed class FarmPostInfoCollection : ISerializationHooks, ILimitableInfoCollection
{
    public const string LIMIT_THUMBNAILS_BUNDLE_NAME = "limit-farm-thumbnails";

    public List<FarmPostInfo> FarmPostInfos { get; set; } = [];
    public Dictionary<string, FarmPostInfo> FarmPostInfosByType { get; private set; } = [];

    public void OnAfterDeserialize()
    {
        foreach (var info in FarmPostInfos) info.Limits.Sort();
        FarmPostInfosByType = FarmPostInfos.ByType();
    }

    public IReadOnlyList<ILimitableInfo> GetLimitableInfoList() => FarmPostInfos;
    public string GetLimitThumbnailsBundleName() => LIMIT_THUMBNAILS_BUNDLE_NAME;
}

public sealed class FarmPostInfo : LevelUnlockableBuildingInfo, ILimitableInfo
{
    /// <summary>The kind of beds that belong to it.</summary>
    public string FarmBuildingType { get; set; } = "";
    public List<LimitInfo> Limits { get; set; } = [];

    public IReadOnlyList<LimitInfo> GetLimitInfoList() => Limits;
    public string GetLimitableType() => Type;
}
