using BrindleCove.Game.Buildings.Furnaces.Popup;

namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>A furnace whose window shows a picture of it.</summary>
public sealed class WindowedSpriteFurnaceBuildingItemBehaviour : SpriteFurnaceBuildingItemBehaviour
{
    public override BaseFurnacePopupData CreatePopupData() => new WindowedFurnacePopupData(MapItem);
}
