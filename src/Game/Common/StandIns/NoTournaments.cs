/*
 * Reports that no tournament is active, so callers need no check for null.
 */
using BrindleCove.Game.Common.Live;

namespace BrindleCove.Game.Common.StandIns;

/// <summary>No contest runs.</summary>
public sealed class NoTournaments : StandIn<ITournamentManager>, ITournamentManager
{
    public bool IsAnyTournamentActive() => false;
}
