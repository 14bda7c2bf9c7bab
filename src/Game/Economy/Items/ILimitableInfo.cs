namespace BrindleCove.Game.Economy.Items;

/// <summary>Something of which the player may own more as the level rises.</summary>
public interface ILimitableInfo
{
    IReadOnlyList<LimitInfo> GetLimitInfoList();
    string GetLimitableType();

    /// <summary>Names what there may be more of.</summary>
    string TranslationKey { get; }
}

/// <summary>All such things of one kind, with the bundle of their pictures.</summary>
public interface ILimitableInfoCollection
{
    IReadOnlyList<ILimitableInfo> GetLimitableInfoList();
    string GetLimitThumbnailsBundleName();
}
