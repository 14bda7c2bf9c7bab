using BrindleCove.Framework.Backend.Services.EventService;

namespace BrindleCove.Game.Live.Boards.Contests;

/// <summary>A contest is on that wasn't known before.</summary>
public sealed record TournamentStartedSignal(EventType EventType);
public sealed record TournamentRefreshedSignal(EventType EventType, Event Event);
public sealed record TournamentOnlineSignal(EventType EventType);
public sealed record TournamentOfflineSignal;
public sealed record TournamentJoinedSignal(EventType EventType);

/// <summary>The player has earned points, and they are counted.</summary>
public sealed record TournamentScoreRisenSignal(EventType EventType);

/// <summary>The board has heard of the player's points: whoever reads it now finds them there.</summary>
public sealed record TournamentPointsSentSignal(EventType EventType);

/// <summary>Its time is over. Whoever has joined still waits for the result.</summary>
public sealed record TournamentTimerExpiredSignal(EventType EventType);

/// <summary>It is over, and whoever joined can see how it ended. Without members nobody knows the places now.</summary>
public sealed record TournamentFinishedSignal(TournamentMembers? TournamentMembers, EventType EventType);

/// <summary>The player has what the result brings, and the board shows it from now on.</summary>
public sealed record TournamentResultsShownSignal(EventType EventType);
public sealed record TournamentNextEventUpdatedSignal;
public sealed record TournamentNextEventTimerExpired;
