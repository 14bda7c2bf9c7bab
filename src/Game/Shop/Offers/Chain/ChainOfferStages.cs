using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers.Chain;

/// <summary>The row of one event, and its tail again and again; see <see cref="ChainOfferData.BeginRepeatStage"/>.</summary>
public sealed class ChainOfferStages
{
    private readonly List<ChainOfferPackageWrapper> _row;
    private readonly List<ChainOfferPackageWrapper> _tail;

    public ChainOfferStages(ChainOfferData data, IEnumerable<Package> packages)
    {
        _row =
        [
            .. packages.SelectMany(package => (package.Attributes.ChainOfferPackageOrderMap ?? [])
                .Where(place => place.eventId == data.Id)
                    .Select(place => new ChainOfferPackageWrapper(package, place.order))).OrderBy(stage => stage.StageOrder),
        ];
        _tail = _row.FindAll(stage => stage.StageOrder >= data.BeginRepeatStage);
    }

    /// <summary>It can go on for ever without giving everything away.</summary>
    public bool IsSound => _tail.Exists(stage => !stage.Package.IsFree);

    /// <summary>Nothing of it is sold any more.</summary>
    public bool IsEmpty => _row.Count == 0;

    public bool Contains(Package package) => _row.Exists(stage => stage.Package == package);

    /// <param name="index">How many stages come before it.</param>
    public Package? Find(int index)
    {
        if (index < _row.Count) return index < 0 ? null : _row[index].Package;
        return _tail.Count == 0 ? null : _tail[index % _row.Count % _tail.Count].Package;
    }

    /// <summary>Something among the stages before this one was paid for.</summary>
    public bool HasPaidForAnyStage(int index) =>
        Enumerable.Range(0, Math.Min(index, _row.Count)).Any(stage => Find(stage) is { IsFree: false });

    /// <summary>The presents from this stage on, up to the next one that has a price.</summary>
    public List<Package> GetRemainingPackagesUntilNextPaid(int index) =>
        [.. Enumerable.Range(index, _row.Count).Select(Find).TakeWhile(package => package is { IsFree: true }).OfType<Package>()];
}
