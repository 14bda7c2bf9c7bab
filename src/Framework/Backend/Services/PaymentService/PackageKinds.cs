namespace BrindleCove.Framework.Backend.Services.PaymentService;

/// <summary>A key under which packages can hold a value.</summary>
public class PackageAttributeBase
{
    public string? description { get; set; }
    public string? name { get; set; }
    public Dictionary<string, object?>? schema { get; set; }
}

public sealed class PackageAttributeCreate : PackageAttributeBase;

public class PackageAttributeWithAppId : PackageAttributeBase
{
    public string? appId { get; set; }
}

public class PackageAttribute : PackageAttributeWithAppId
{
    public int? id { get; set; }
}

public sealed class PackageAttributeResponse : PackageAttribute;

public class PackageCategoryBase
{
    public string? description { get; set; }
    public string? name { get; set; }
    public int? parentId { get; set; }
}

public class PackageCategoryWithAppId : PackageCategoryBase
{
    public string? appId { get; set; }
}

public sealed class PackageCategoryCreate : PackageCategoryWithAppId;

public class PackageCategory : PackageCategoryWithAppId
{
    public int? id { get; set; }
}

public sealed class PackageCategoryResponse : PackageCategory;

/// <summary>Where packages are shown.</summary>
public class PackageDisplayScopeBase
{
    public int? bitValue { get; set; }
    public string? description { get; set; }
    public string? name { get; set; }
}

public sealed class PackageDisplayScopeCreate : PackageDisplayScopeBase;

public class PackageDisplayScopeWithAppId : PackageDisplayScopeBase
{
    public string? appId { get; set; }
}

public class PackageDisplayScope : PackageDisplayScopeWithAppId
{
    public int? id { get; set; }
}

public sealed class PackageDisplayScopeResponse : PackageDisplayScope;

/// <summary>What can be asked of buyers.</summary>
public class PackageRequirementTypeBase
{
    public string? description { get; set; }
    public Dictionary<string, object?>? fieldSchema { get; set; }
    public string? name { get; set; }
}

public sealed class PackageRequirementTypeCreate : PackageRequirementTypeBase;

public class PackageRequirementTypeWithAppId : PackageRequirementTypeBase
{
    public string? appId { get; set; }
}

public class PackageRequirementType : PackageRequirementTypeWithAppId
{
    public int? id { get; set; }
}

public sealed class PackageRequirementTypeResponse : PackageRequirementType;

public class PackageType
{
    public List<PackageTypeAssertions>? assertions { get; set; }
    public PackageTypeCode code { get; set; }
    public string? description { get; set; }
}

public sealed class PackageTypeResponse : PackageType;

/// <summary>What holds for a field of such packages.</summary>
public sealed class PackageTypeAssertions
{
    public string? assertion { get; set; }
    public string? fieldName { get; set; }
}

/// <summary>How many packages share a reference.</summary>
public sealed class PackageReference
{
    public string? appId { get; set; }
    public int? maxAppVersion { get; set; }
    public int? minAppVersion { get; set; }
    public int? activeCount { get; set; }
    public int? count { get; set; }
    public string? referenceId { get; set; }
    public List<string>? vendors { get; set; }
}
