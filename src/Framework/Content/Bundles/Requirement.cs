namespace BrindleCove.Framework.Content.Bundles;

public enum RequirementType
{
    Invalid = 0,
    AlwaysFalse = 1,
    AlwaysTrue = 2,
    Level = 3,
    Expedition = 4,
    Date = 5,
    FontFamily = 6,
    Language = 7,
    AND = 8,
    OR = 9,
}

/// <summary>How a level is compared.</summary>
public enum RequirementSubType
{
    Invalid = 0,
    LessThan = 1,
    EqualsOrLessThan = 2,
    EqualTo = 3,
    EqualsOrGreaterThan = 4,
    GreaterThan = 5,
    NotEqualTo = 6,
}

/// <summary>
/// A condition written in content, such as "level 5 or above". What <see cref="SubType"/> and <see cref="Value"/> mean
/// follows from <see cref="Type"/>; AND and OR look at <see cref="SubRequirements"/>, which take no part in comparisons.
/// </summary>
public sealed class Requirement : IComparable<Requirement>, IEquatable<Requirement>
{
    public int Type;
    public int SubType;
    public int Value;
    public Requirement[]? SubRequirements;

    public Requirement() { }

    public Requirement(int type, int subType, int value) => (Type, SubType, Value) = (type, subType, value);

    /// <summary>How texts are written into requirements: the same on every machine.</summary>
    public static int HashOf(string text) => text.Aggregate(23, (hash, letter) => unchecked((hash * 31) + letter));

    public bool IsSameType(Requirement other) => Type == other.Type && SubType == other.SubType;

    public int CompareTo(Requirement? other) =>
        other is null ? 1 : (Type, SubType, Value).CompareTo((other.Type, other.SubType, other.Value));

    public bool Equals(Requirement? other) =>
        other is not null && Type == other.Type && SubType == other.SubType && Value == other.Value;

    public override bool Equals(object? obj) => Equals(obj as Requirement);

    public override int GetHashCode() => unchecked((((Type * 397) ^ SubType) * 397) ^ Value);
}

/// <summary>Judges requirements.</summary>
public interface IRequirementController
{
    bool IsReady();
    bool CheckRequirement(Requirement requirement);
    string ToString(Requirement requirement);
}

public static class RequirementControllerExtensions
{
    /// <summary>One that is missing is met, and so is each where nobody judges them.</summary>
    public static bool IsMet(this IRequirementController? controller, Requirement? requirement) =>
        requirement == null || controller?.CheckRequirement(requirement) != false;
}
