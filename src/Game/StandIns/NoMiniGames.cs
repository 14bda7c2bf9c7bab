using BrindleCove.Game.MiniGames;

namespace BrindleCove.Game.StandIns;

/// <summary>No small games.</summary>
public sealed class NoMiniGames : IMiniGamesInfoManager
{
    public bool HasMiniGame(string name) => false;
}
