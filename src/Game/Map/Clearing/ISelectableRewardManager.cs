using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Clearing;

/// <summary>Items that let the player choose one of several rewards.</summary>
public interface ISelectableRewardManager
{
    /// <summary>False: nothing was shown, and nobody will be called.</summary>
    bool ShowSelectionRewardPopup(MapItem mapItem, Action onSelected);
}
