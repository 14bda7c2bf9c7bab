namespace BrindleCove.Game.Live.Presents;

/// <summary>There is a gift to take.</summary>
public sealed record DailyGiftOfferedSignal;
