namespace BrindleCove.Game.Common.Live;

/// <summary>A season begins for this player.</summary>
public sealed record GoldPassEventStartSignal;

/// <summary>The player has got the pass of the season.</summary>
public sealed record GoldPassEventTicketActivatedSignal;

/// <summary>The season is over.</summary>
public sealed record GoldPassEventFinishSignal;
