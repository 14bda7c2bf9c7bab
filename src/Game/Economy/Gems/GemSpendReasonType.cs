namespace BrindleCove.Game.Economy.Gems;

/// <summary>What gems are spent on; the question to the player depends on it.</summary>
public enum GemSpendReasonType
{
    None = 0,
    TimeSkip = 1,
    BuyWithGem = 2,
    BuyInsufficientResources = 3,
    BuyProductionSlot = 4,
    BuyEnergy = 5,
    BuyDynamite = 6,
    BuyRestorationStageResources = 7,
    MerchantOrderTimeSkip = 8,
    CargoShipTimeSkip = 9,
    TavernCooldownTimeSkip = 10,
    BuyDecorationItem = 11,
    BuySailUpgradeStageResources = 12,
    BuySlotToken = 13,
    BuyMergeEnergy = 14,
}
