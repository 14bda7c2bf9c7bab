/*
 * Tells other services whether a contest between players runs now.
 */
namespace BrindleCove.Game.Common.Live;

/// <summary>Contests between players.</summary>
public interface ITournamentManager : IService
{
    bool IsAnyTournamentActive();
}
