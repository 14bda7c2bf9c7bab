/*
 * Decides whether a package's requirements are met by handing each one to the handler registered
 * for its type. At the start it indexes the injected handlers, then reports itself ready once they
 * all are; one that never gets ready holds it back for good. Ask only after that, since handlers
 * read their managers without checking again.
 */
using System.Collections;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers.Requirements;

/// <summary>Whom a package may be offered. A new kind of requirement is a new <see cref="IOfferRequirementHandler"/>.</summary>
public sealed class RequirementsHandlersManager : Service
{
    [Inject] private readonly List<IOfferRequirementHandler> _requirementHandlers = null!;

    private Dictionary<string, IOfferRequirementHandler> _requirementHandlerDict = [];

    /// <summary>
    /// Stops at the first requirement that isn't met, so later ones are neither checked nor logged.
    /// A package without requirements passes.
    /// </summary>
    public bool AreAllRequirementsMet(Package package) => AreAllRequirementsMet(package.AppReferenceId ?? "", package.Requirements);

    /// <param name="packageId">For the log.</param>
    public bool AreAllRequirementsMet(string packageId, IEnumerable<PackageRequirement> packageRequirements) =>
        packageRequirements.All(requirement => IsRequirementMet(packageId, requirement));

    public bool IsRequirementMet(string packageId, PackageRequirement packageRequirement)
    {
        var type = packageRequirement.Type ?? "";
        if (_requirementHandlerDict.TryGetValue(type, out var handler)) return handler.IsRequirementMet(packageId, packageRequirement);
        LogManager.sendLogErrorEvent(
            type.Length == 0
                ? $"Package {packageId} of Requirement or type is null! Returns false!"
                : $"Package {packageId} of Requirement handler field {type} can not be found. Returns false!",
            LogPriority.HIGH, nameof(RequirementsHandlersManager), nameof(IsRequirementMet));
        return false;
    }

    protected override IEnumerator InitializeManager()
    {
        // Two handlers of the same type make this throw. Lookups are case-sensitive: "level"
        // doesn't find "Level".
        _requirementHandlerDict = _requirementHandlers.ToDictionary(handler => handler.RequirementType);
        while (!_requirementHandlers.TrueForAll(handler => handler.IsReady())) yield return null;
        SetManagerReady();
    }
}
