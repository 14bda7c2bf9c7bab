/*
 * Reports the season event as inactive at all times.
 */
using BrindleCove.Game.SeasonPass;

namespace BrindleCove.Game.StandIns;

/// <summary>No season runs.</summary>
public sealed class NoSeasonPass : StandIn<IGoldPassManager>, IGoldPassManager
{
    public bool IsEventActive() => false;
}
