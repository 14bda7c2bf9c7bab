/*
 * Answers that no mini game exists, whatever name is asked for.
 */
using BrindleCove.Game.MiniGames;

namespace BrindleCove.Game.StandIns;

/// <summary>No small games.</summary>
public sealed class NoMiniGames : StandIn<IMiniGamesInfoManager>, IMiniGamesInfoManager
{
    public bool HasMiniGame(string name) => false;
}
