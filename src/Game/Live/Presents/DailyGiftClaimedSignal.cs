namespace BrindleCove.Game.Live.Presents;

/// <summary>The gift of the day is the player's.</summary>
public sealed record DailyGiftClaimedSignal;
