/*
 * Opens the farm edit popup in one of two modes, told apart by which property is set. Each
 * constructor fills either the bed to buy or the bed to move and leaves the other null.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Farming.Popup;

public sealed class FarmEditModePopupData : PopupData
{
    /// <summary>To buy a bed.</summary>
    public FarmEditModePopupData(FarmBuildingInfo itemToPlaceInfo, FarmPostInfo farmPostInfo) : base(nameof(FarmEditModePopup)) =>
        (ItemToPlaceInfo, FarmPostInfo) = (itemToPlaceInfo, farmPostInfo);

    /// <summary>To move one.</summary>
    public FarmEditModePopupData(MapItem selectedMapItem, FarmPostInfo farmPostInfo) : base(nameof(FarmEditModePopup)) =>
        (SelectedMapItem, FarmPostInfo) = (selectedMapItem, farmPostInfo);

    /// <summary>
    /// Null when buying; ItemToPlaceInfo is null when moving.
    /// </summary>
    public MapItem? SelectedMapItem { get; }
    public FarmBuildingInfo? ItemToPlaceInfo { get; }

    /// <summary>Whose soil and whose limit count.</summary>
    public FarmPostInfo FarmPostInfo { get; }
}
