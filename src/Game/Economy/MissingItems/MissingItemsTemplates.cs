/*
 * Builds the purchase window and its rows in code. Both kinds of row are made alike: a root object
 * gets its component, and NeedRow supplies the parts that component works on. They come out
 * without an item, so whoever creates one must call Init. Make sets up the window itself, once
 * Register has put it among the templates.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Gems;

namespace BrindleCove.Game.Economy.MissingItems;

/// <summary>How it looks when something is missing.</summary>
public static class MissingItemsTemplates
{
    private const float RowWidth = 548;

    /// <summary>
    /// At 548 by 100, NeedRow leaves 548 - 100 - 200 = 248 for the name.
    /// </summary>
    public static Template<MissingItemUIElement> MissingItem { get; } = new("MissingItem", b =>
    {
        var root = b.New<RectTransform>("MissingItem").Sized(RowWidth, 100);
        var item = root.Object.Add<MissingItemUIElement>();
        item.Parts = b.NeedRow(root, RowWidth, 100);
        return item;
    });

    /// <summary>
    /// The key ends in the same class name that BuyMissingItemsPopupData hands to its base, so the
    /// two must stay equal.
    /// </summary>
    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(BuyMissingItemsPopup), Make);

    /// <summary>As <see cref="RequiredItem"/>, for lists that change.</summary>
    public static Template<RequiredItem> Requirement(float width, float height) =>
        new("Requirement", b => b.RequiredItem(null, width, height));

    /// <summary>A row for what something costs; <see cref="RequiredItem.Init"/> fills it.</summary>
    public static RequiredItem RequiredItem(this Builder b, Component? parent, float width, float height)
    {
        // Without a parent the row starts unattached, as Requirement needs it.
        var root = b.New<RectTransform>("Requirement", parent?.Transform).Sized(width, height);
        var item = root.Object.Add<RequiredItem>();
        item.Parts = b.NeedRow(root, width, height);
        return item;
    }

    private static BuyMissingItemsPopup Make(Builder b)
    {
        // Info text and rows stay empty here, because they depend on the data the window is shown
        // with.
        var popup = b.Popup<BuyMissingItemsPopup>(640, 0, "", RibbonColor.Teal);
        popup.InfoText = b.Label(popup.Body, TextStyle.Hint);
        popup.RequirementItemRoot = b.Column(popup.Body).RectTransform;
        popup.BuyMissingItemsButton = b.GemButton<GemButton>(popup.Footer).Named("BuyMissingItemsButton");
        popup.BuyMissingItemsButton.AsksFirst = false;
        b.Verb(popup.BuyMissingItemsButton, "verb.buy");
        b.PerchHen(popup);
        return popup;
    }
}
