using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Common.Live;

/// <summary>Contests between players.</summary>
public interface ITournamentManager : INeededForPlay
{
    bool IsAnyTournamentActive();
}
