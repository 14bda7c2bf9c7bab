using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.Company.Clans.News;

/// <summary>What a player does that their whole clan hears of. The numbers travel.</summary>
public enum ClanRewardableActionType
{
    Unknown = 0,
    GoldPassActivated = 1,
    LevelUp = 2,

    /// <summary>They have opened an island.</summary>
    ExpeditionCompleted = 3,
    EventMapCompleted = 4,
    CargoShipSent = 5,
    TavernBarCompleted = 6,
    MerchantBarCompleted = 7,
}

/// <summary>What such news say, and what the others get for them.</summary>
public sealed class ClanRewardableAction
{
    public static readonly ClanRewardableAction Unknown = new()
    {
        RewardPackName = "ClanRewardableAction-Unknown",
        SentMessageTranslationKey = "clanrewardableaction.unknown.self",
        ReceiveMessageTranslationKey = "clanrewardableaction.unknown.others",
    };

    public ClanRewardableActionType ActionType { get; set; }
    public string RewardPackName { get; set; } = "";

    /// <summary>For themselves.</summary>
    public string SentMessageTranslationKey { get; set; } = "";

    /// <summary>For the others.</summary>
    public string ReceiveMessageTranslationKey { get; set; } = "";
}

[ContentTable("ClanRewardableActions")]
public sealed class ClanRewardableActionCollection
{
    public List<ClanRewardableAction> ClanRewardableAction { get; set; } = [];
}

/// <summary>The player has done something that their clan should hear of.</summary>
public sealed record ClanRewardableActionSignal(int ActionType);
