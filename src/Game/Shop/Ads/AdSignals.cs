using BrindleCove.Game.Common.Timers;

namespace BrindleCove.Game.Shop.Ads;

/// <summary>A film was seen to its end and has paid.</summary>
public sealed record AdRewardCallbackSignal;

/// <summary>No film has come.</summary>
public sealed record AdLoadNoFillSignal;

/// <summary>The player is asked what they allow.</summary>
public sealed record AdConsentShownSignal;

/// <summary>They have answered, or nobody had to ask them.</summary>
public sealed record AdConsentHiddenSignal;

/// <summary>A place may offer films again, or a new day of films has begun.</summary>
public sealed record AdTimerFinishedSignal(TimerIdentifier AdIdentifier);

/// <summary>The makers want to see a film, whatever it pays.</summary>
/// <param name="ChannelKey">The place to which it belongs.</param>
public sealed record CheatAdsSignal(string ChannelKey);
