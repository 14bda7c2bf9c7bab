namespace BrindleCove.Game.Quests.Hints;

/// <summary>Finds the way through the fog to a cell that nobody can reach yet.</summary>
public interface IRevealPathSearcher
{
    PathSearchResult FindPath(Vector2I targetPos);
}
