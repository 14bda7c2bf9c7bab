namespace BrindleCove.Framework.Backend.Services.PaymentService;

/// <summary>Something that is sold, as designers enter it. Times are Unix seconds.</summary>
public class PackageBase
{
    public int? categoryId { get; set; }
    public string? description { get; set; }
    public int? displayOrder { get; set; }
    public int? displayScope { get; set; }
    public long? endTime { get; set; }
    public int? lifeTime { get; set; }
    public int? maxAppVersion { get; set; }
    public int? maxOrders { get; set; }
    public int? maxOrdersUser { get; set; }
    public int? maxShowUpsUser { get; set; }
    public int? minAppVersion { get; set; }
    public string? name { get; set; }
    public int? priority { get; set; }
    public int? probability { get; set; }
    public string? referenceId { get; set; }
    public long? startTime { get; set; }
    public int? status { get; set; }
    public List<string>? testGroups { get; set; }
    public PackageTypeCode type { get; set; }
}

public sealed class PackageCreate : PackageBase;

public class PackageWithAppId : PackageBase
{
    public string? appId { get; set; }
}

/// <summary>With everything that belongs to it.</summary>
public class Package : PackageWithAppId
{
    public Dictionary<string, object?>? attributes { get; set; }
    public string? category { get; set; }
    public long? createTime { get; set; }
    public int? id { get; set; }
    public List<PackageItem>? items { get; set; }
    public int? numOrders { get; set; }
    public List<PackageRequirement>? requirements { get; set; }
    public long? updateTime { get; set; }
    public PackageVendors? vendors { get; set; }
}

public sealed class PackageResponse : Package;

/// <summary>Where it is sold. "self" is the game itself, which takes what the player has there.</summary>
public sealed class PackageVendors
{
    public VendorPackage? self { get; set; }
    public VendorPackage? google { get; set; }
    public VendorPackage? apple { get; set; }
    public VendorPackage? facebook { get; set; }
}
