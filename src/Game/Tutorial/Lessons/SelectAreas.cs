using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Products.Popup;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>Leads through the things that a window has to choose from.</summary>
internal static class SelectAreas
{
    /// <summary>Drag what makes this. If it is on another page, turn there first.</summary>
    public static Prompt? LeadTo(this BaseSelectArea area, BasePopup window, int product, params IEnumerable<Spot> way)
    {
        if (area.SelectItems.Find(item => item.ItemType == product) is { } found)
            return found.DragStartArea.DraggableItem.IsDragging ? Prompt.Wait(window) : Prompt.Drag(found, way);
        var index = area.GetItemIndex(product);
        if (index < 0) return null;
        var button = area.PaginationArea.GetItemPageNumber(index) > area.PaginationArea.PageNumber
            ? area.PaginationArea.NextPageButton
            : area.PaginationArea.PreviousPageButton;
        return button == null ? null : Prompt.Press(button);
    }
}
