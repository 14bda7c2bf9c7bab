using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers.Requirements;

/// <summary>
/// Compares what a player has with what is asked for: whole numbers of the same size, texts, or what lists of numbers hold. Values of
/// two kinds are never equal, greater or less, nor are they unequal.
/// </summary>
public static class RequirementComparison
{
    /// <param name="left">The player's.</param>
    /// <param name="right">What is asked for.</param>
    public static bool Compare(object left, PackageRequirementOperationType operation, object right) => operation switch
    {
        PackageRequirementOperationType.Equal => AreOfOneKind(left, right) && left.Equals(right),
        PackageRequirementOperationType.NotEqual => AreOfOneKind(left, right) && !left.Equals(right),
        PackageRequirementOperationType.LessThan => Order(left, right, operation) is < 0,
        PackageRequirementOperationType.LessThanOrEqual => Order(left, right, operation) is <= 0,
        PackageRequirementOperationType.GreaterThan => Order(left, right, operation) is > 0,
        PackageRequirementOperationType.GreaterThanEqual => Order(left, right, operation) is >= 0,
        PackageRequirementOperationType.Include => Holds(left, right, (held, asked) => asked.All(held.Contains)) == true,
        PackageRequirementOperationType.NotInclude => Holds(left, right, (held, asked) => asked.All(held.Contains)) == false,
        PackageRequirementOperationType.Contains => Holds(left, right, (held, asked) => asked.Any(held.Contains)) == true,
        _ => true,
    };

    private static bool AreOfOneKind(object left, object right) => left.GetType() == right.GetType();

    private static int? Order(object left, object right, PackageRequirementOperationType operation)
    {
        if (!AreOfOneKind(left, right)) return null;
        if (left is not string) return (left as IComparable)?.CompareTo(right);
        LogManager.sendLogErrorEvent($"{operation} operator does not support string values!", LogPriority.HIGH,
            nameof(RequirementComparison), nameof(Compare));
        return null;
    }

    /// <summary>None for a number, which can't hold anything, and for a text that is asked for something else.</summary>
    private static bool? Holds(object left, object right, Func<List<int>, IReadOnlyList<int>, bool> isHeld) => (left, right) switch
    {
        (string text, string part) => text.Contains(part, StringComparison.Ordinal),
        (List<int> held, List<int> asked) => isHeld(held, asked),
        (List<int> held, int asked) => held.Contains(asked),
        (List<int>, _) => false,
        _ => null,
    };
}
