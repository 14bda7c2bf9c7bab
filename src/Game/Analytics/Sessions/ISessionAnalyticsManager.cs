namespace BrindleCove.Game.Analytics.Sessions;

/// <summary>Follows what the player looks at.</summary>
public interface ISessionAnalyticsManager
{
    /// <summary>The player looks at this from now on. Crash reports tell it, too.</summary>
    void SetScreenName(string screenName);
}
