using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Economy.Storage;

/// <summary>Asked by buildings before they hand out goods. If it refuses, the goods stay where they are.</summary>
/// <remarks>
/// The way of the question: <see cref="InventoryCapacityBypasserDetails"/> lets some sources through,
/// <see cref="IInventoryCapacityBoundChecker"/> says which goods take room, <see cref="IInventoryCapacityController"/> how much there is,
/// <see cref="IInventoryCapacitySurpassChecker"/> decides, and <see cref="CannotSurpassInventoryCapacityListener"/> tells the player.
/// </remarks>
public sealed class InventoryCapacityCheckerManager : Manager
{
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly List<IExchangeCommitChecker> _commitCheckers = [];

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_exchangeManagerWrapper, .. _commitCheckers];

    /// <param name="exchangeData">What would be given.</param>
    /// <param name="source">Where it comes from.</param>
    /// <param name="notifyFails">Tells the player if there is no room.</param>
    public bool CanCommit(ExchangeData exchangeData, ExchangeSource source, bool notifyFails) =>
        CanCommit([exchangeData], source, notifyFails);

    /// <inheritdoc cref="CanCommit(ExchangeData, ExchangeSource, bool)"/>
    public bool CanCommit(IReadOnlyList<ExchangeData> exchanges, ExchangeSource source, bool notifyFails)
    {
        // Everybody who refuses has something to say about it.
        var canCommit = true;
        foreach (var checker in _commitCheckers) canCommit &= checker.CanCommitExchanges(exchanges, source, notifyFails);
        return canCommit;
    }
}
