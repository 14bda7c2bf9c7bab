/*
 * Puts round tokens from ArcBuilders over a map item, as a paged choice or as one tool, and links
 * the components on them to each other. SelectArea builds only the frame of a choice: an empty
 * item root, the arc and the pager. SelectItem makes its tokens separately and gives them no
 * parent, while ActionArea builds place and tool in one go. The drag callbacks aren't set here, so
 * a tool needs BaseActionArea.Init before it is used.
 */
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Widgets;

namespace BrindleCove.Game.Buildings.Products.Popup;

/// <summary>What hangs over a thing on the map: a choice in an arc, or a single tool.</summary>
public static class AreaBuilders
{
    /// <summary>A choice, four in an arc, with arrows beside it if there are more.</summary>
    public static T SelectArea<T>(this Builder b, MapItemPopup popup, float radius) where T : BaseSelectArea
    {
        var area = b.Group(popup.PopupViewArea, typeof(T).Name).Sized(0, 0).Object.Add<T>();
        area.ItemRoot = b.Group(area, "Items").Sized(0, 0);
        area.PositionProvider = b.Arc(area, radius);
        (area.CanvasRT, area.DraggableItemRoot) = (popup.Rect(), popup.Transform);

        // The 40 is half the thickness of the band in Arc, so the pager ends where the outer rim
        // does: a radius of 200 gives 480, from -240 to 240.
        var pager = b.Group(area, "Pager").Sized(2 * (radius + 40), 100).CenteredAt(Align.MiddleCenter, 0, -40);
        var parts = b.Pager(pager);
        area.PaginationArea = area.Object.Add<PaginationArea>();
        (area.PaginationArea.Root, area.PaginationArea.ContentArea) = (pager.Object, parts.Dots);
        (area.PaginationArea.PreviousPageButton, area.PaginationArea.NextPageButton) = (parts.Previous, parts.Next);
        parts.Dots.Object.SetActive(false); // the arrows say enough
        area.PaginationArea.MarkerTemplate = PageMarker;
        return area;
    }

    /// <summary>One thing of a choice.</summary>
    public static TItem SelectItem<TItem, TDragStartArea>(this Builder b, string name)
        where TItem : BaseSelectItem where TDragStartArea : BaseDragStartArea
    {
        var parts = b.ArcItem(name);
        var item = parts.Root.Object.Add<TItem>();
        (item.Icon, item.GrayscaleIcon, item.AmountText, item.SelectionArrow) = (parts.Icon, parts.GrayIcon, parts.Amount, parts.Arrow);
        (item.LevelLockArea, item.UnlockText, item.Flare, item.SlidyItem) = (parts.Lock, parts.LockText, parts.Chosen, parts.Slidy());
        // The canvas and root for dragging stay unset here, unlike in ActionArea;
        // BaseDragStartArea.Init has to pass them on to the DraggableItem.
        var drag = parts.Root.Object.Add<TDragStartArea>();
        (drag.SelectItem, drag.DraggableItem, item.DragStartArea) = (item, Draggable(parts), drag);
        return item;
    }

    /// <summary>A single tool above the thing. What else belongs to it is put into its place.</summary>
    public static T ActionArea<T>(
        this Builder b, MapItemPopup popup, float above = 0, string? icon = null, float size = ArcBuilders.ItemSize)
        where T : BaseActionArea
    {
        var place = b.Group(popup.PopupViewArea, typeof(T).Name + "Place").Sized(0, 0);
        var parts = b.ArcItem(typeof(T).Name, size);
        parts.Root.SetParent(place, keepWorld: false);
        // Place has no size, so this counts from its middle; HangAt later replaces the height and
        // turns the arrow.
        parts.Root.CenteredAt(Align.MiddleCenter, 0, above);
        var area = parts.Root.Object.Add<T>();
        (area.Place, area.ActionItem, area.DraggableItem, area.SlidyItem) = (place, parts, Draggable(parts, icon), parts.Slidy());
        (area.DraggableItem.CanvasRT, area.DraggableItem.DraggableItemRoot) = (popup.Rect(), popup.Transform);
        // Both get the same sprite, as ShowAvailable swaps one for the other. Without a name both
        // stay empty.
        if (icon != null) parts.Icon.Sprite = parts.GrayIcon.Sprite = Pictures.Icon(icon);
        // ArcItem hides light and arrow, and a single tool has no selection that would bring them
        // out.
        parts.ShowChosen(true);
        return area;
    }

    internal static Template<PaginationMarker> PageMarker { get; } = new(nameof(PageMarker), b =>
    {
        var dot = b.PageDot();
        var marker = dot.Root.Object.Add<PaginationMarker>();
        (marker.SelectedState, marker.UnSelectedState) = (dot.Chosen, dot.Other);
        return marker;
    });

    private static DraggableItemComponent Draggable(ArcItemParts parts, string? icon = null)
    {
        var draggable = parts.Root.Object.Add<DraggableItemComponent>();
        // A copy from the plain template learns what it shows from DraggableItem.Init with the
        // item type; a named icon is fixed in the template.
        draggable.DraggedItemTemplate = icon == null ? DraggableItem.Template : DraggableItem.TemplateWith(icon);
        return draggable;
    }
}
