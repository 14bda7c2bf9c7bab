/*
 * Reports the season as inactive at all times, whatever the calendar says.
 */
using BrindleCove.Game.Common.Live;

namespace BrindleCove.Game.Common.StandIns;

/// <summary>No season runs.</summary>
public sealed class NoSeasonPass : StandIn<IGoldPassManager>, IGoldPassManager
{
    public bool IsEventActive() => false;
}
