namespace BrindleCove.Game.Map.PickOne;

/// <summary>Baskets with several gifts, of which the player may take one.</summary>
public interface ISelectableRewardManager : IService
{
    /// <param name="completeAction">
    /// Called in the same call in which the chosen gift is given: the basket goes. Who only closes the window leaves it standing.
    /// </param>
    void ShowSelectionRewardPopup(Action completeAction);
}
