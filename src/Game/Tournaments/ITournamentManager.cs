/*
 * Lets other code ask whether at least one tournament is running.
 */
using BrindleCove.Game.Features;

namespace BrindleCove.Game.Tournaments;

/// <summary>Contests between players.</summary>
public interface ITournamentManager : INeededForPlay
{
    bool IsAnyTournamentActive();
}
