using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Economy.Exchange;

/// <summary>Whether the player holds what something costs. Requirements are positive amounts; several of the same item add up.</summary>
public sealed class ExchangeRequiredAmountChecker : Service
{
    [Inject] private readonly InventoryManager _inventoryManager = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [_inventoryManager];

    public bool IsRequirementMet(ExchangeData exchange) => _inventoryManager.GetValue(exchange.Type, exchange.SubType) >= exchange.Value;

    public bool IsRequirementsMet(IReadOnlyList<ExchangeData> exchanges) => Combine(exchanges).TrueForAll(IsRequirementMet);

    /// <summary>Only requirements of this type count.</summary>
    public bool IsRequirementsMetByType(IReadOnlyList<ExchangeData> exchanges, int exchangeType) =>
        Combine(exchanges).TrueForAll(exchange => exchange.Type != exchangeType || IsRequirementMet(exchange));

    /// <summary>What the player holds too little of, with the whole amounts.</summary>
    public List<ExchangeData> GetInsufficientRequirements(IReadOnlyList<ExchangeData> exchanges) =>
        Combine(exchanges).FindAll(exchange => !IsRequirementMet(exchange));

    /// <summary>What the player still lacks.</summary>
    public List<ExchangeData> GetMissingRequirements(IReadOnlyList<ExchangeData> exchanges) =>
        GetInsufficientRequirements(exchanges).ConvertAll(exchange =>
            new ExchangeData(exchange.Type, exchange.SubType, GetMissingAmount(exchange.Type, exchange.SubType, exchange.Value)));

    public int GetMissingAmount(int type, int subType, int requiredAmount) =>
        Math.Max(0, requiredAmount - _inventoryManager.GetValue(type, subType));

    private static List<ExchangeData> Combine(IReadOnlyList<ExchangeData> exchanges) =>
        ExchangeDataCombiner.GetCombinedListForSameExchanges(exchanges);
}
