/*
 * Says no to every name, so callers find no small game to open.
 */
using BrindleCove.Game.Common.Merge;

namespace BrindleCove.Game.Common.StandIns;

/// <summary>No small games.</summary>
public sealed class NoMiniGames : StandIn<IMiniGamesInfoManager>, IMiniGamesInfoManager
{
    public bool HasMiniGame(string name) => false;
}
