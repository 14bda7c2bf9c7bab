namespace BrindleCove.Game.Shop.Offers.Chain;

/// <summary>A run begins.</summary>
public sealed record ChainOfferStartSignal;
public sealed record ChainOfferFinishSignal;

/// <summary>The run of the last session goes on, other packages may lie there, or a maker has changed how far the player is.</summary>
public sealed record ChainOfferDataRefreshSignal;

/// <summary>The player has taken a stage, and the next one is open.</summary>
public sealed record ChainOfferPrimaryStageChangedSignal;
public sealed record ChainOfferStageClaimFailedSignal;
