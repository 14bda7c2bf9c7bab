using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Gems;

namespace BrindleCove.Game.Economy.MissingItems;

/// <summary>How it looks when something is missing.</summary>
public static class MissingItemsTemplates
{
    private const float RowWidth = 548;

    public static Template<MissingItemUIElement> MissingItem { get; } = new("MissingItem", b =>
    {
        var parts = b.NeedRow(b.New<RectTransform>("MissingItem").Sized(RowWidth, 100), RowWidth, 100);
        var item = parts.Root.Object.Add<MissingItemUIElement>();
        item.Parts = parts;
        return item;
    });

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(BuyMissingItemsPopup), Make);

    /// <summary>A row for what something costs; <see cref="RequiredItem.Init"/> fills it.</summary>
    public static RequiredItem RequiredItem(this Builder b, Component parent, float width = 436, float height = 76)
    {
        var parts = b.NeedRow(parent, width, height);
        var item = parts.Root.Object.Add<RequiredItem>();
        item.Parts = parts;
        return item;
    }

    private static BuyMissingItemsPopup Make(Builder b)
    {
        var popup = b.Popup<BuyMissingItemsPopup>(640, 0, "missingitems.title", RibbonColor.Teal);
        popup.InfoText = b.Label(popup.Body, TextStyle.Hint);
        popup.RequirementItemRoot = b.Column(popup.Body).RectTransform;
        popup.BuyMissingItemsButton = b.GemButton<GemButton>(popup.Footer, 300, 88).Named("BuyMissingItemsButton");
        b.Verb(popup.BuyMissingItemsButton, "verb.buy");
        b.PerchHen(popup);
        return popup;
    }
}
