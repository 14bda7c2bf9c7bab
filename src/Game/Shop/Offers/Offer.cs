using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers;

/// <summary>
/// A package that is put before the player, and is renewed when it is shown. When the catalogue is read anew, new offers take its place.
/// </summary>
public sealed class Offer(Package package) : IPrioritised, IWeighted
{
    public Package Package { get; set; } = package;

    /// <summary>What everybody calls it, also the save.</summary>
    public string RefId => Package.AppReferenceId ?? "";

    /// <summary>
    /// Takes the package as it is sold now. False: it isn't any more, or not to this player. One for money stays as it is once the store has
    /// told its price, and is never refused here.
    /// </summary>
    public bool Renew(IPaymentManager payments)
    {
        if (payments.RefreshPackage(Package) is not { } package) return false;
        Package = package;
        return true;
    }

    /// <summary>Writes down what became of an offer.</summary>
    /// <param name="action">One of <c>LogConstants</c>.</param>
    public static void Log(int action, Package package) =>
        LogManager.LogAction(action, package.Id, new Dictionary<string, object?> { ["PackageId"] = package.AppReferenceId });

    public int GetPriority() => Package.Priority;
    public int GetWeight() => Package.Attributes.Weight;
}
