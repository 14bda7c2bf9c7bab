using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Live.Season;

/// <summary>A gift of the season is the player's.</summary>
/// <param name="IsChest">It is more than one thing.</param>
public sealed record GoldPassEventRewardClaimStartedSignal(bool IsChest);

/// <summary>The player asks what a gift is that they can't take yet.</summary>
/// <param name="Order">Of its step.</param>
/// <param name="IsGoldPassJar">It belongs to the pass.</param>
/// <param name="RewardTr">Where it is shown.</param>
public sealed record GoldPassRewardItemClickedSignal(int Order, bool IsGoldPassJar, RectTransform RewardTr, RewardData RewardData);

/// <summary>The score has jumped.</summary>
public sealed record GoldPassEventRefreshUISignal;

/// <summary>The player has seen how far they are.</summary>
public sealed record GoldPassPopupClosedSignal;
