using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Economy.Storage.Popup;

/// <summary>The storage, open at one kind of goods.</summary>
public sealed class InventoryPopupData(ResourceItemCategory initialCategory) : PopupData("InventoryPopup")
{
    public ResourceItemCategory InitialCategory { get; } = initialCategory;
}
