/*
 * Answers requirements from the state of the game: levels, payments, passes, finished quests and
 * the inventory. Two base classes read what is asked for, fetch what the player has from their
 * subclass and leave the comparison to OperatorHandlersManager; the last two handlers go their own
 * way. Values are fetched anew with each question, so an answer holds only for that moment.
 * IsReady covers the managers a handler reads from, and must have been true before a requirement
 * is asked about. What can't be read isn't met, whatever the operator.
 */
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
    [Inject] private readonly OperatorHandlersManager _operatorHandlersManager = null!;

    public string RequirementType => type;

    public bool IsReady() => _operatorHandlersManager.IsReady() && IsValueKnown();

    /// <summary>
    /// Both sides must be long: the operators compare boxed values and answer false when the types
    /// differ, so without the cast a level of 12 would not even equal an asked 12. A missing value
    /// ends it before the operator is asked, so even "not equal" isn't met then.
    /// </summary>
    public bool IsRequirementMet(string packageId, PackageRequirement requirement) =>
        this.ReadNumber(packageId, requirement) is { } asked && Value is { } held
            && _operatorHandlersManager.Compare(held, requirement.Operation, (long)asked);

    /// <summary>None: the requirement can't be met now.</summary>
    protected abstract long? Value { get; }
    /// <summary>
    /// Only IsReady asks this. Value is read later without another check.
    /// </summary>
    protected abstract bool IsValueKnown();
}

public sealed class LevelOfferRequirementHandler() : NumberRequirementHandler("Level")
{
    [Inject] private readonly LevelManager _levelManager = null!;

    protected override long? Value => _levelManager.GetLevel();
    protected override bool IsValueKnown() => _levelManager.IsReady();
}

/// <summary>The level, too, but whoever had baskets before they came later keeps them.</summary>
public sealed class BasketLevelOfferRequirementHandler() : NumberRequirementHandler("BasketLevel")
{
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly KeptDoors _keptDoors = null!;

    /// <summary>
    /// The highest long lies above anything that can be asked, since that is read as an int. "At
    /// least 20" is met at level 3 with the door kept, but "less than 20" or "equal to 20" is not.
    /// </summary>
    protected override long? Value => _keptDoors.Has(LiveDoor.Baskets) ? long.MaxValue : _levelManager.GetLevel();
    protected override bool IsValueKnown() => _levelManager.IsReady() && _keptDoors.IsReady();
}

/// <summary>Whole dollars.</summary>
public sealed class TotalPaymentOfferRequirementHandler() : NumberRequirementHandler("TotalPayment")
{
    [Inject] private readonly IPaymentManager _paymentManager = null!;

    protected override long? Value => _paymentManager.GetTotalPayment();
    protected override bool IsValueKnown() => _paymentManager.IsReady();
}

public sealed class LastPaymentTimeOfferRequirementHandler() : NumberRequirementHandler("LastPaymentTime")
{
    [Inject] private readonly IPaymentManager _paymentManager = null!;

    /// <summary>
    /// It grows as time passes: "less than 3600" asks for a payment within the last hour, "greater
    /// than 3600" for an older one.
    /// </summary>
    protected override long? Value => _paymentManager.GetSecondsSincePayment();
    protected override bool IsValueKnown() => _paymentManager.IsReady();
}

public sealed class GoldPassRemainingTimeOfferRequirementHandler() : NumberRequirementHandler("GoldPassRemainingTime")
{
    [Inject] private readonly IGoldPassManager _goldPassManager = null!;

    /// <summary>
    /// Without an active event there is no value instead of 0, or "less than 3600" would be met
    /// when no pass is running. The cast drops any part of a second.
    /// </summary>
    protected override long? Value => _goldPassManager.IsEventActive() ? (long)_goldPassManager.GetRemainingTime() : null;
    protected override bool IsValueKnown() => _goldPassManager.IsReady();
}

/// <summary>Quests that the player has finished, by their ids.</summary>
public abstract class QuestRequirementHandler(string type) : IOfferRequirementHandler
{
    [Inject] private readonly OperatorHandlersManager _operatorHandlersManager = null!;

    public string RequirementType => type;

    public bool IsReady() => _operatorHandlersManager.IsReady() && AreQuestsKnown();

    /// <summary>
    /// Suits the operators that look into lists. With "3,5" asked and 3 and 8 finished, Include
    /// fails, while NotInclude and Contains are met. Equal is never met, as the two lists are
    /// different objects.
    /// </summary>
    public bool IsRequirementMet(string packageId, PackageRequirement requirement) =>
        this.ReadList(packageId, requirement) is { } asked
            && _operatorHandlersManager.Compare(GetFinishedQuests(), requirement.Operation, asked);

    protected abstract bool AreQuestsKnown();
    /// <summary>
    /// It has to be a List of int, because the list operators match on that very type.
    /// </summary>
    protected abstract List<int> GetFinishedQuests();
}

public sealed class FinishedStoryQuestsOfferRequirementHandler() : QuestRequirementHandler("FinishQuests")
{
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;

    protected override bool AreQuestsKnown() => _storyQuestManager.IsReady();
    protected override List<int> GetFinishedQuests() => [.. _storyQuestManager.GetFinishedQuestsIds()];
}

public sealed class FinishedEventQuestsOfferRequirementHandler() : QuestRequirementHandler("FinishEventQuests")
{
    [Inject] private readonly IMapEventManager _mapEventManager = null!;

    protected override bool AreQuestsKnown() => _mapEventManager.IsReady();
    protected override List<int> GetFinishedQuests() =>
        [.. _mapEventManager.GetAllQuests().Where(quest => quest.IsCompleted).Select(quest => quest.QuestInfo.QuestId)];
}

/// <summary>Whether the player has ever had a season pass. There is nothing to compare.</summary>
public sealed class GoldPassPurchasedOfferRequirementHandler : IOfferRequirementHandler
{
    [Inject] private readonly DataManager _dataManager = null!;

    public string RequirementType => "GoldPassPurchasedBefore";

    public bool IsReady() => _dataManager.IsReady();

    /// <summary>
    /// The comparison with 1 comes first, and its outcome is then held against the flag. "false" is
    /// therefore met by a player whose last pass id is 0, and "true" from id 1 on. The
    /// requirement's operation is ignored.
    /// </summary>
    public bool IsRequirementMet(string packageId, PackageRequirement requirement) => this.ReadBool(packageId, requirement) is { } asked
        && asked == _dataManager.GetData<WispCommonData>(WispDataConstants.WISPDATA_KEYWORD_COMMON)!.LastGoldPassId >= 1;
}

/// <summary>How much the player holds of what the requirement's field names.</summary>
public sealed class ExchangeDataOfferRequirementHandler : IOfferRequirementHandler
{
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly OperatorHandlersManager _operatorHandlersManager = null!;

    public string RequirementType => "ExchangeData";

    public bool IsReady() => _operatorHandlersManager.IsReady() && _inventoryManager.IsReady();

    /// <summary>
    /// Field holds JSON that names the type and subtype to look up, and Value the amount. Both must
    /// be readable before the inventory is asked.
    /// </summary>
    public bool IsRequirementMet(string packageId, PackageRequirement requirement)
    {
        if (string.IsNullOrEmpty(requirement.Field)) return Refuse("Package requirement exchange data is not string or empty!", packageId);
        try
        {
            var thing = JsonSupport.LoadFromString<ExchangeData>(requirement.Field);
            if (RequirementValues.Parse(requirement.Value) is not { } asked)
                return Refuse("Package requirement exchange data value should be integer!", packageId);
            // The amount goes in as an int, not as a long as in NumberRequirementHandler. Equality
            // and order are only met if the held amount is an int as well.
            return _operatorHandlersManager.Compare(_inventoryManager.GetValue(thing.Type, thing.SubType), requirement.Operation, asked);
        }
        catch (Exception e) when (e is JsonException or ArgumentException)
        {
            // Only unreadable JSON and bad arguments end as a refusal; other exceptions reach the
            // caller.
            return Refuse("Package requirement exchange data parse error!", packageId, e);
        }
    }

    /// <summary>
    /// Returns false so that callers can log and answer in one step. The package id travels beside
    /// the message, which stays the same for every package.
    /// </summary>
    private static bool Refuse(string message, string packageId, Exception? e = null)
    {
        var extra = new Dictionary<string, object?> { ["PackageId"] = packageId };
        if (e != null) extra["Exception"] = e.ToString();
        LogManager.sendLogErrorEvent(
            message, LogPriority.HIGH, nameof(ExchangeDataOfferRequirementHandler), nameof(IsRequirementMet), extra);
        return false;
    }
}
