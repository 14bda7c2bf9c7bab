/*
 * Sets the contract for one kind of requirement, and turns the text of a requirement's value into
 * a number, a list or a flag. RequirementsHandlersManager picks a handler by its RequirementType,
 * waits for IsReady and then asks IsRequirementMet. Handlers call the readers on themselves, so
 * that the log names their class. A null from a reader has been logged already, and the handler
 * only has to answer false.
 */
using System.Globalization;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers.Requirements;

/// <summary>Knows one thing about the player that offers may ask for.</summary>
public interface IOfferRequirementHandler
{
    /// <summary>As content calls it.</summary>
    string RequirementType { get; }

    /// <summary>Whoever knows it has started.</summary>
    bool IsReady();

    /// <param name="packageId">For the log.</param>
    bool IsRequirementMet(string packageId, PackageRequirement requirement);
}

/// <summary>Reads what is asked for. What can't be read is logged, and isn't met.</summary>
internal static class RequirementValues
{
    public static int? ReadNumber(this IOfferRequirementHandler handler, string packageId, PackageRequirement requirement) =>
        Parse(requirement.Value) ?? Report<int?>(handler, packageId, requirement, "integer");

    public static List<int>? ReadList(this IOfferRequirementHandler handler, string packageId, PackageRequirement requirement)
    {
        // An empty value still gives one empty part, which is no number, so it is refused too. "3,
        // 5" gives 3 and 5; "3,x" gives nothing at all.
        var parts = (requirement.Value ?? "").Split(',').Select(Parse).ToList();
        return parts.Contains(null)
            ? Report<List<int>>(handler, packageId, requirement, "integer List")
            : parts.ConvertAll(part => part!.Value);
    }

    public static bool? ReadBool(this IOfferRequirementHandler handler, string packageId, PackageRequirement requirement) =>
        bool.TryParse(requirement.Value, out var value) ? value : Report<bool?>(handler, packageId, requirement, "bool");

    public static int? Parse(string? text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : null;

    /// <summary>
    /// T is named as a nullable type or a list, so default is null and can't be mistaken for a real
    /// 0 or false.
    /// </summary>
    private static T? Report<T>(IOfferRequirementHandler handler, string packageId, PackageRequirement requirement, string kind)
    {
        LogManager.sendLogErrorEvent(
            $"{packageId} requirement {requirement.Field} is not {kind}! Returns false for package requirement!", LogPriority.HIGH,
            handler.GetType().Name, nameof(IOfferRequirementHandler.IsRequirementMet));
        return default;
    }
}
