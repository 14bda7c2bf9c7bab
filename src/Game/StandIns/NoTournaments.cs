using BrindleCove.Game.Tournaments;

namespace BrindleCove.Game.StandIns;

/// <summary>No contest runs.</summary>
public sealed class NoTournaments : StandIn, ITournamentManager
{
    public bool IsAnyTournamentActive() => false;
    public void CheckUnSyncScores() { }
    public void CheckInitialFinalization(bool skipReward) { }
    public void RefreshTournaments() { }
}
