namespace BrindleCove.Game.Tournaments;

/// <summary>Contests between players.</summary>
public interface ITournamentManager : IService
{
    bool IsAnyTournamentActive();

    /// <summary>Sends what was won without a connection.</summary>
    void CheckUnSyncScores();

    /// <param name="skipReward">Whoever comes back after long isn't shown old results.</param>
    void CheckInitialFinalization(bool skipReward);
    void RefreshTournaments();
}
