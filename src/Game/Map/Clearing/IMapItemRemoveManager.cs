namespace BrindleCove.Game.Map.Clearing;

/// <summary>Clears items: finds somebody to do it, takes the price and pays the reward.</summary>
public interface IMapItemRemoveManager
{
    /// <summary>Lets go of everything that waits to be cleared.</summary>
    void MakeInteractableAllQueuedItems();
}
