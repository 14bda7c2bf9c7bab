using BrindleCove.Game.Common.Timers;

namespace BrindleCove.Game.Shop.Ads;

/// <summary>A film was seen to its end and has paid.</summary>
public sealed record AdRewardCallbackSignal;

/// <summary>No film has come.</summary>
public sealed record AdLoadNoFillSignal;

/// <summary>The player is about to be asked what they allow, if they have to be.</summary>
public sealed record AdConsentShownSignal;

/// <summary>They have answered, nobody had to ask them, or it went wrong.</summary>
public sealed record AdConsentHiddenSignal;

/// <summary>A place may offer films again, or a new day of films has begun.</summary>
public sealed record AdTimerFinishedSignal(TimerIdentifier AdIdentifier);

/// <summary>The makers want to see a film. It pays nothing.</summary>
/// <param name="ChannelKey">The place to which it belongs.</param>
public sealed record CheatAdsSignal(string ChannelKey);
