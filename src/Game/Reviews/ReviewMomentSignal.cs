namespace BrindleCove.Game.Reviews;

/// <summary>The player has done something after which they may be asked for a review.</summary>
/// <param name="Type">Of which kind.</param>
/// <param name="Action">What they have done.</param>
public sealed record ReviewMomentSignal(RateAppType Type, string Action);
