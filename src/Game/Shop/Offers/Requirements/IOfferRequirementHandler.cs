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
    public static int? ReadNumber(this PackageRequirement requirement, string packageId) =>
        Parse(requirement.Value) ?? Report<int?>(requirement, packageId, "integer");

    public static List<int>? ReadList(this PackageRequirement requirement, string packageId)
    {
        var parts = (requirement.Value ?? "").Split(',').Select(Parse).ToList();
        return parts.Contains(null) ? Report<List<int>>(requirement, packageId, "integer List") : parts.ConvertAll(part => part!.Value);
    }

    public static bool? ReadBool(this PackageRequirement requirement, string packageId) =>
        bool.TryParse(requirement.Value, out var value) ? value : Report<bool?>(requirement, packageId, "bool");

    private static int? Parse(string? text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : null;

    private static T? Report<T>(PackageRequirement requirement, string packageId, string kind)
    {
        LogManager.sendLogErrorEvent(
            $"{packageId} requirement {requirement.Field} is not {kind}! Returns false for package requirement!", LogPriority.HIGH,
            requirement.Type, nameof(IOfferRequirementHandler.IsRequirementMet));
        return default;
    }
}
