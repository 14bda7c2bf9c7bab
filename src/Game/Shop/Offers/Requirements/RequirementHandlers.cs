using System.Text.Json;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers.Requirements;

/// <summary>Looks at a number of the player's, such as their level.</summary>
public abstract class NumberRequirementHandler(string type) : IOfferRequirementHandler
{
    public string RequirementType => type;

    public abstract bool IsReady();

    public bool IsRequirementMet(string packageId, PackageRequirement requirement) =>
        requirement.ReadNumber(packageId) is { } asked && Value is { } held
            && RequirementComparison.Compare(held, requirement.Operation, (long)asked);

    /// <summary>None: the requirement can't be met now.</summary>
    protected abstract long? Value { get; }
}

public sealed class LevelOfferRequirementHandler() : NumberRequirementHandler("Level")
{
    [Inject] private readonly LevelManager _levelManager = null!;

    protected override long? Value => _levelManager.GetLevel();
    public override bool IsReady() => _levelManager.IsReady();
}

/// <summary>The level, too, but whoever had baskets before they came later keeps them.</summary>
public sealed class BasketLevelOfferRequirementHandler() : NumberRequirementHandler("BasketLevel")
{
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly KeptDoors _keptDoors = null!;

    protected override long? Value => _keptDoors.Has(LiveDoor.Baskets) ? long.MaxValue : _levelManager.GetLevel();
    public override bool IsReady() => _levelManager.IsReady() && _keptDoors.IsReady();
}

/// <summary>Whole dollars.</summary>
public sealed class TotalPaymentOfferRequirementHandler() : NumberRequirementHandler("TotalPayment")
{
    [Inject] private readonly IPaymentManager _paymentManager = null!;

    protected override long? Value => _paymentManager.GetTotalPayment();
    public override bool IsReady() => _paymentManager.IsReady();
}

public sealed class LastPaymentTimeOfferRequirementHandler() : NumberRequirementHandler("LastPaymentTime")
{
    [Inject] private readonly IPaymentManager _paymentManager = null!;

    protected override long? Value => _paymentManager.GetSecondsSincePayment();
    public override bool IsReady() => _paymentManager.IsReady();
}

public sealed class GoldPassRemainingTimeOfferRequirementHandler() : NumberRequirementHandler("GoldPassRemainingTime")
{
    [Inject] private readonly IGoldPassManager _goldPassManager = null!;

    protected override long? Value => _goldPassManager.IsEventActive() ? (long)_goldPassManager.GetRemainingTime() : null;
    public override bool IsReady() => _goldPassManager.IsReady();
}

/// <summary>Quests that the player has finished, by their ids.</summary>
public abstract class QuestRequirementHandler(string type) : IOfferRequirementHandler
{
    public string RequirementType => type;

    public abstract bool IsReady();

    public bool IsRequirementMet(string packageId, PackageRequirement requirement) =>
        requirement.ReadList(packageId) is { } asked && RequirementComparison.Compare(GetFinishedQuests(), requirement.Operation, asked);

    protected abstract List<int> GetFinishedQuests();
}

public sealed class FinishedStoryQuestsOfferRequirementHandler() : QuestRequirementHandler("FinishQuests")
{
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;

    public override bool IsReady() => _storyQuestManager.IsReady();
    protected override List<int> GetFinishedQuests() => [.. _storyQuestManager.GetFinishedQuestsIds()];
}

public sealed class FinishedEventQuestsOfferRequirementHandler() : QuestRequirementHandler("FinishEventQuests")
{
    [Inject] private readonly IMapEventManager _mapEventManager = null!;

    public override bool IsReady() => _mapEventManager.IsReady();
    protected override List<int> GetFinishedQuests() =>
        [.. _mapEventManager.GetAllQuests().Where(quest => quest.IsCompleted).Select(quest => quest.QuestInfo.QuestId)];
}

/// <summary>Whether the player has ever had a season pass. There is nothing to compare.</summary>
public sealed class GoldPassPurchasedOfferRequirementHandler : IOfferRequirementHandler
{
    [Inject] private readonly DataManager _dataManager = null!;

    public string RequirementType => "GoldPassPurchasedBefore";

    public bool IsReady() => _dataManager.IsReady();

    public bool IsRequirementMet(string packageId, PackageRequirement requirement) => requirement.ReadBool(packageId) is { } asked
        && asked == _dataManager.GetData<WispCommonData>(WispDataConstants.WISPDATA_KEYWORD_COMMON)!.LastGoldPassId >= 1;
}

/// <summary>How much the player holds of what the requirement's field names.</summary>
public sealed class ExchangeDataOfferRequirementHandler : IOfferRequirementHandler
{
    [Inject] private readonly InventoryManager _inventoryManager = null!;

    public string RequirementType => "ExchangeData";

    public bool IsReady() => _inventoryManager.IsReady();

    public bool IsRequirementMet(string packageId, PackageRequirement requirement)
    {
        if (string.IsNullOrEmpty(requirement.Field))
        {
            LogManager.sendLogErrorEvent(
                "Package requirement exchange data is not string or empty!", LogPriority.HIGH, nameof(ExchangeDataOfferRequirementHandler),
                nameof(IsRequirementMet), new Dictionary<string, object?> { ["PackageId"] = packageId });
            return false;
        }

        if (requirement.ReadNumber(packageId) is not { } asked) return false;
        try
        {
            var thing = JsonSupport.LoadFromString<ExchangeData>(requirement.Field);
            return RequirementComparison.Compare(_inventoryManager.GetValue(thing.Type, thing.SubType), requirement.Operation, asked);
        }
        catch (Exception e) when (e is JsonException or ArgumentException)
        {
            LogManager.sendLogErrorEvent(
                "Package requirement exchange data parse error!", LogPriority.HIGH, nameof(ExchangeDataOfferRequirementHandler),
                nameof(IsRequirementMet),
                new Dictionary<string, object?> { ["PackageId"] = packageId }.AppendExceptionExtra(e));
            return false;
        }
    }
}
