namespace BrindleCove.Game.Live.Season;

/// <summary>A gift of the season is the player's.</summary>
/// <param name="IsChest">It is more than one thing.</param>
public sealed record GoldPassEventRewardClaimStartedSignal(bool IsChest);

/// <summary>The score has jumped.</summary>
public sealed record GoldPassEventRefreshUISignal;

/// <summary>The player has seen how far they are.</summary>
public sealed record GoldPassPopupClosedSignal;
