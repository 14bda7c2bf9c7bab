namespace BrindleCove.Game.Shop.Payments;

/// <summary>Something that must be true of the player before they are offered a package.</summary>
/// <param name="Field">What is looked at, where the type leaves that open: a text, or the JSON of something else.</param>
/// <param name="Value">What is asked for.</param>
/// <param name="Type">Chooses who checks it.</param>
public sealed record PackageRequirement(string? Field, PackageRequirementOperationType Operation, string? Value, string? Type);

public enum PackageRequirementOperationType
{
    Invalid = 0,
    Equal = 1,
    NotEqual = 2,
    LessThan = 3,
    LessThanOrEqual = 4,
    GreaterThan = 5,
    GreaterThanEqual = 6,
    Include = 7,
    NotInclude = 8,
    Contains = 9,
}

public static class PackageRequirementOperationTypeExtensions
{
    public static PackageRequirementOperationType ParseShortCode(string? code) => code switch
    {
        "eq" => PackageRequirementOperationType.Equal,
        "neq" => PackageRequirementOperationType.NotEqual,
        "lt" => PackageRequirementOperationType.LessThan,
        "lte" => PackageRequirementOperationType.LessThanOrEqual,
        "gt" => PackageRequirementOperationType.GreaterThan,
        "gte" => PackageRequirementOperationType.GreaterThanEqual,
        "in" => PackageRequirementOperationType.Include,
        "nin" => PackageRequirementOperationType.NotInclude,
        "contains" => PackageRequirementOperationType.Contains,
        _ => PackageRequirementOperationType.Invalid,
    };
}
