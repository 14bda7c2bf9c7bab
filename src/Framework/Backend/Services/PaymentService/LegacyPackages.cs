namespace BrindleCove.Framework.Backend.Services.PaymentService;

/// <summary>A package of the older catalogue, which serves all apps.</summary>
public class PackageBaseLegacy
{
    public string? appData { get; set; }
    public string? appReferenceId { get; set; }
    public string? category { get; set; }
    public string? description { get; set; }
    public int? displayOrder { get; set; }
    public int? displayScope { get; set; }
    public long? endTime { get; set; }
    public int? lifeTime { get; set; }
    public int? maxAppVersion { get; set; }
    public int? minAppVersion { get; set; }
    public string? name { get; set; }
    public string? referenceId { get; set; }
    public long? startTime { get; set; }
    public int? status { get; set; }
    public string? storeId { get; set; }
    public List<string>? testGroups { get; set; }
    public string? type { get; set; }
}

public class PackageWithAppIdLegacy : PackageBaseLegacy
{
    public string? appId { get; set; }
}

public sealed class PackageCreateLegacy : PackageWithAppIdLegacy;

public class PackageLegacy : PackageWithAppIdLegacy
{
    public long? createTime { get; set; }
    public int? id { get; set; }
    public List<PackageItemLegacy>? items { get; set; }
    public List<PackagePrice>? prices { get; set; }
    public long? updateTime { get; set; }
}

public sealed class PackageLegacyResponse : PackageLegacy;

public class AssetBase
{
    public string? assetCode { get; set; }
    public string? assetType { get; set; }
}

public class ItemLegacyBase : AssetBase
{
    public int? amount { get; set; }
}

public sealed class ItemLegacyCreate : ItemLegacyBase;

public class PackageItemLegacyCreate : ItemLegacyBase
{
    public int? displayOrder { get; set; }
}

public sealed class PackageItemLegacyUpdate : PackageItemLegacyCreate;

public class PackageItemLegacy : PackageItemLegacyCreate
{
    public int? packageId { get; set; }
    public int? id { get; set; }
}

public sealed class PackageItemLegacyResponse : PackageItemLegacy;
