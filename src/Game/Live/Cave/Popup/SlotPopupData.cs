using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <param name="mapItem">The cave on the map; none when a button of the screen opens it.</param>
/// <param name="rewardMultiplierCoefficient">For the makers: everything costs and brings so many times as much.</param>
public sealed class SlotPopupData(MapItem? mapItem, int rewardMultiplierCoefficient = 1) : PopupData(nameof(SlotPopup))
{
    public MapItem? MapItem => mapItem;
    public int RewardMultiplierCoefficient => rewardMultiplierCoefficient;
}
