using BrindleCove.Game.Timers;

namespace BrindleCove.Game.Ads;

/// <summary>A film was seen to its end and has paid.</summary>
public sealed record AdRewardCallbackSignal;

/// <summary>A place may offer films again, or a new day of films has begun.</summary>
public sealed record AdTimerFinishedSignal(TimerIdentifier AdIdentifier);

/// <summary>There was no film to be had.</summary>
public sealed record AdLoadNoFillSignal;

/// <summary>The player is asked whether films may know him.</summary>
public sealed record AdConsentShownSignal;
public sealed record AdConsentHiddenSignal;

/// <summary>A tester wants to see the film of a place.</summary>
public sealed record CheatAdsSignal(string ChannelKey);
