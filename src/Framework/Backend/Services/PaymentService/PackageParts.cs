using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Backend.Services.PaymentService;

/// <summary>What a package gives.</summary>
public class PackageItemBase : DispatchItemBase
{
    public int? displayOrder { get; set; }
}

public sealed class PackageItemCreate : PackageItemBase;

public class PackageItem : PackageItemBase
{
    public int? id { get; set; }
    public int? packageId { get; set; }
}

public sealed class PackageItemResponse : PackageItem;

/// <summary>What a package has under one of the app's own keys.</summary>
public class PackageAttributeValueBase
{
    public int? attributeId { get; set; }
    public int? packageId { get; set; }
    public object? value { get; set; }
}

public sealed class PackageAttributeValueCreate
{
    public int? attributeId { get; set; }
    public object? value { get; set; }
}

public class PackageAttributeValue : PackageAttributeValueBase
{
    public int? id { get; set; }
    public string? name { get; set; }
}

public sealed class PackageAttributeValueResponse : PackageAttributeValue;

/// <summary>Whom a package is meant for.</summary>
public class PackageRequirementBase
{
    [JsonPropertyName("operator")] public string? _operator { get; set; }
    public object? field { get; set; }
    public int? typeId { get; set; }
    public object? value { get; set; }
}

public sealed class PackageRequirement : PackageRequirementBase
{
    public int? id { get; set; }
    public int? packageId { get; set; }
    public string? type { get; set; }
}

// The backend wants an underscore in front of the operator where a requirement is made, and gives one where a single one is read.
// Everywhere else there is none.
public sealed class PackageRequirementCreate
{
    public string? _operator { get; set; }
    public object? field { get; set; }
    public int? typeId { get; set; }
    public object? value { get; set; }
}

public sealed class PackageRequirementResponse
{
    public string? _operator { get; set; }
    public object? field { get; set; }
    public int? typeId { get; set; }
    public object? value { get; set; }
    public int? id { get; set; }
    public int? packageId { get; set; }
    public string? type { get; set; }
}
