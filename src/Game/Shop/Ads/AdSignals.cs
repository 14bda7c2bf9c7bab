using BrindleCove.Game.Common.Timers;

namespace BrindleCove.Game.Shop.Ads;

/// <summary>A film was seen to its end and has paid.</summary>
public sealed record AdRewardCallbackSignal;

/// <summary>A place may offer films again, or a new day of films has begun.</summary>
public sealed record AdTimerFinishedSignal(TimerIdentifier AdIdentifier);
