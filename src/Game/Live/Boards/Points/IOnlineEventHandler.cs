using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Live.Boards.Contests;

namespace BrindleCove.Game.Live.Boards.Points;

/// <summary>What one kind of contest counts, and when the player may join it.</summary>
public interface IOnlineEventHandler : INeededForPlay
{
    EventType GetEventType();
    bool CanJoinEvent();
    void TryJoinEvent();
    bool IsJoiningEvent();
    bool IsJoinedEvent();

    /// <summary>Seconds.</summary>
    float GetRemainingTime();
}

public interface IScoreOnlineEventHandler : IOnlineEventHandler
{
    int GetScore();
}

/// <summary>Its points have a picture of their own.</summary>
public interface ILeaderboardManager
{
    string GetCurrentEventTokenName();
    string GetEventTokenName(string leaderboardName);
}

public interface ITradeRaceManager : IService
{
    bool CanGainToken();
}
