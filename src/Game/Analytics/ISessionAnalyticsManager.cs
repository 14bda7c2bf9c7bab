namespace BrindleCove.Game.Analytics;

/// <summary>Follows what the player looks at.</summary>
public interface ISessionAnalyticsManager
{
    void SetScreenName(string screenName);
}
