/*
 * Rates offers against a list of needs and what the inventory holds. GetComplementarityScore adds
 * up GetMatchingScore for each reward in the package, and ValidateScore then decides whether the
 * sum is enough. Each reward is rated by itself, so needless ones pull a fitting offer down.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers.Help;

/// <summary>
/// Says how well an offer closes the gap between what the player has and what they need: 100 for each thing that fits exactly.
/// </summary>
public sealed class ComplementaryOfferHandler
{
    private const float SELECTION_SCORE_THRESHOLD = 50;
    private const float EXIST_SCORE = 100;
    private const float EXCEED_COEFFICIENT = 10;
    private const float LACKING_COEFFICIENT = 25;
    private const float NEEDLESS_REWARD_SCORE = 7.5f;
    private const float Unusable = -1;

    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly IPaymentHandler _paymentHandler = null!;

    /// <summary>Good enough to be shown.</summary>
    public static bool ValidateScore(float score) => score > SELECTION_SCORE_THRESHOLD;

    public float GetComplementarityScore(Offer offer, IReadOnlyDictionary<ExchangeTypeTuple, int> requirementDict) =>
        _paymentHandler.GetPackageItemOperations(offer.Package) is { } operationDict
            ? operationDict.Sum(group => group.Sum(reward => GetMatchingScore(reward, group.Key, requirementDict)))
            : Unusable;

    /// <summary>
    /// Strictly greater, so on a tie the selected offer stays.
    /// </summary>
    public bool IsMoreComplementary(Offer selected, Offer other, IReadOnlyDictionary<ExchangeTypeTuple, int> requirementDict) =>
        GetComplementarityScore(other, requirementDict) > GetComplementarityScore(selected, requirementDict);

    public float GetMatchingScore(
        ExchangeData reward, PackageItemOperationType operationType, IReadOnlyDictionary<ExchangeTypeTuple, int> requirementDict)
    {
        if (!requirementDict.TryGetValue(reward.GetTuple(), out var needed)) return -NEEDLESS_REWARD_SCORE;
        var held = _inventoryManager.GetValue(reward.Type, reward.SubType);
        if (held >= needed) return 0;
        var then = operationType switch
        {
            PackageItemOperationType.Add => held + reward.Value,
            PackageItemOperationType.Set => reward.Value,
            _ => held,
        };
        // With 10 needed and 2 held, adding 4 leaves 4 lacking and scores 90; adding 13 gives 5
        // too many and scores 95. Ending at 60 scores just 50, which ValidateScore refuses. The
        // division is by a number above what is held, because the case of enough has already
        // returned.
        return then < needed
            ? EXIST_SCORE - (LACKING_COEFFICIENT * (needed - then) / needed)
            : EXIST_SCORE - (EXCEED_COEFFICIENT * (then - needed) / needed);
    }
}
