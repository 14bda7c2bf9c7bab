namespace BrindleCove.Game.Map.Items;

/// <summary>Shows and hides the items that belong to one part of the story.</summary>
public interface IMapItemQuestVisibilityUpdater
{
    /// <summary>Looks at the active map, and does nothing where no item stands.</summary>
    void Check(Vector2I cell);
}
