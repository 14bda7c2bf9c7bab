namespace BrindleCove.Game.Analytics.Sessions;

/// <summary>Follows what the player looks at.</summary>
public interface ISessionAnalyticsManager
{
    void SetScreenName(string screenName);
}
