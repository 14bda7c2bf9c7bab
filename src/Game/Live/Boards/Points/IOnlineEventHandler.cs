using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Live.Boards.Contests;

namespace BrindleCove.Game.Live.Boards.Points;

/// <summary>One kind of contest: whether the player may join it or has done so, and how long it still runs.</summary>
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
