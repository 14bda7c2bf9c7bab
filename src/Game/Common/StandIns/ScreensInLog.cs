/*
 * Sends each screen name to the log at Info level, and keeps or counts nothing itself.
 */
using BrindleCove.Game.Analytics;

namespace BrindleCove.Game.Common.StandIns;

/// <summary>Writes down which screen is seen.</summary>
public sealed class ScreensInLog : LastingStandIn<ISessionAnalyticsManager>, ISessionAnalyticsManager
{
    public void SetScreenName(string screenName) =>
        App.Log(LogKind.Info, $"Screen: {screenName}");
}
