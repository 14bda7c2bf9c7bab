using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers.Requirements;

/// <summary>
/// Compares in one way what a player has with what is asked for: whole numbers of the same size, texts, or lists of numbers. Values of two
/// kinds are never equal, greater or less, nor are they unequal. Two lists are always unequal: only a <see cref="ListOperatorHandler"/>
/// looks at what is in them.
/// </summary>
public interface IOperatorHandler
{
    PackageRequirementOperationType Operator { get; }

    /// <param name="leftValue">The player's.</param>
    /// <param name="rightValue">What is asked for.</param>
    bool Compare(object leftValue, object rightValue);
}

/// <summary>An operator of which nobody here knows keeps nothing from anybody.</summary>
public sealed class InvalidOperatorHandler : IOperatorHandler
{
    public PackageRequirementOperationType Operator => PackageRequirementOperationType.Invalid;
    public bool Compare(object leftValue, object rightValue) => true;
}

public sealed class EqualOperatorHandler : IOperatorHandler
{
    public PackageRequirementOperationType Operator => PackageRequirementOperationType.Equal;
    public bool Compare(object leftValue, object rightValue) =>
        leftValue.GetType() == rightValue.GetType() && leftValue.Equals(rightValue);
}

public sealed class NotEqualOperatorHandler : IOperatorHandler
{
    public PackageRequirementOperationType Operator => PackageRequirementOperationType.NotEqual;
    public bool Compare(object leftValue, object rightValue) =>
        leftValue.GetType() == rightValue.GetType() && !leftValue.Equals(rightValue);
}

/// <param name="isMet">Asked with less than 0 if the player has less than is asked for, and so on.</param>
public abstract class OrderOperatorHandler(PackageRequirementOperationType type, Func<int, bool> isMet) : IOperatorHandler
{
    public PackageRequirementOperationType Operator => type;

    public bool Compare(object leftValue, object rightValue)
    {
        if (leftValue.GetType() != rightValue.GetType()) return false;
        if (leftValue is not string) return leftValue is IComparable number && isMet(number.CompareTo(rightValue));
        LogManager.sendLogErrorEvent(
            $"{type} operator does not support string values!", LogPriority.HIGH, GetType().Name, nameof(Compare));
        return false;
    }
}

public sealed class LessThanOperatorHandler() : OrderOperatorHandler(PackageRequirementOperationType.LessThan, order => order < 0);
public sealed class LessThanEqualOperatorHandler()
    : OrderOperatorHandler(PackageRequirementOperationType.LessThanOrEqual, order => order <= 0);
public sealed class GreaterThanOperatorHandler() : OrderOperatorHandler(PackageRequirementOperationType.GreaterThan, order => order > 0);
public sealed class GreaterThanEqualOperatorHandler()
    : OrderOperatorHandler(PackageRequirementOperationType.GreaterThanEqual, order => order >= 0);

/// <summary>Looks for a text in a text, or for numbers in a list.</summary>
/// <param name="isHeld">Whether the player's list holds what is asked for.</param>
/// <param name="isWanted">False: it mustn't.</param>
public abstract class ListOperatorHandler(
    PackageRequirementOperationType type, Func<List<int>, IReadOnlyList<int>, bool> isHeld, bool isWanted = true) : IOperatorHandler
{
    public PackageRequirementOperationType Operator => type;

    public bool Compare(object leftValue, object rightValue) => (leftValue, rightValue) switch
    {
        (string text, string part) => text.Contains(part, StringComparison.Ordinal) == isWanted,
        (List<int> held, List<int> asked) => isHeld(held, asked) == isWanted,
        (List<int> held, int asked) => held.Contains(asked) == isWanted,
        (List<int>, _) => !isWanted,
        _ => false, // a number holds nothing, and lacks nothing either
    };
}

/// <summary>All of it.</summary>
public sealed class IncludeOperatorHandler()
    : ListOperatorHandler(PackageRequirementOperationType.Include, (held, asked) => asked.All(held.Contains));

/// <summary>Something of it is missing.</summary>
public sealed class NotIncludeOperatorHandler()
    : ListOperatorHandler(PackageRequirementOperationType.NotInclude, (held, asked) => asked.All(held.Contains), isWanted: false);

/// <summary>Any of it.</summary>
public sealed class ContainsOperatorHandler()
    : ListOperatorHandler(PackageRequirementOperationType.Contains, (held, asked) => asked.Any(held.Contains));
