namespace BrindleCove.Game.Map.Items;

/// <summary>Shows and hides the items that belong to one part of the story.</summary>
public interface IMapItemQuestVisibilityUpdater
{
    /// <summary>Does nothing where no item stands.</summary>
    void Check(string mapIndex, Vector2I cell);
}
