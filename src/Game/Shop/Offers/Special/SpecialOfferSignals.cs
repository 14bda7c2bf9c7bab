namespace BrindleCove.Game.Shop.Offers.Special;

/// <summary>An offer has come.</summary>
public sealed record SpecialOfferActivatedSignal(string OfferRefId);

/// <summary>The player has bought one.</summary>
public sealed record SpecialOfferBoughtSignal(string OfferRefId);

/// <summary>The time of one has run out.</summary>
public sealed record SpecialOfferTimerEndSignal(string OfferRefId);

/// <summary>
/// Some have gone without any of that: no longer sold, or not to this player, over while the game was closed, pushed out by a newer one,
/// or taken away by a maker.
/// </summary>
public sealed record SpecialOfferWithdrawnSignal;
