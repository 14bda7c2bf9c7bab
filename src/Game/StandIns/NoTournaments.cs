/*
 * Answers the question about running tournaments with a constant false and keeps no state.
 */
using BrindleCove.Game.Tournaments;

namespace BrindleCove.Game.StandIns;

/// <summary>No contest runs.</summary>
public sealed class NoTournaments : StandIn<ITournamentManager>, ITournamentManager
{
    public bool IsAnyTournamentActive() => false;
}
