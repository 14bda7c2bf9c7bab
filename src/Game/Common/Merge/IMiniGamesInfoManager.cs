namespace BrindleCove.Game.Common.Merge;

/// <summary>The small games between the scenes of the story.</summary>
public interface IMiniGamesInfoManager
{
    bool HasMiniGame(string name);
}
