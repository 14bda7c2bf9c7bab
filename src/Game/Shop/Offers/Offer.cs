using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers;

/// <summary>A package that is put before the player. Whoever holds it sees its newest price.</summary>
public sealed class Offer(Package package) : IPrioritised, IWeighted
{
    public Package Package { get; set; } = package;

    /// <summary>What everybody calls it, also the save.</summary>
    public string RefId => Package.AppReferenceId ?? "";

    public int GetPriority() => Package.Priority;
    public int GetWeight() => Package.Attributes.Weight;
}
