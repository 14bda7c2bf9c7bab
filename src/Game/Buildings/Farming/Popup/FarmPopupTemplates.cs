/*
 * Builds the farming popups in code. Register stores one Make method for each popup under the
 * template path plus its class name, and FarmPopupData and FarmEditModePopupData pass that same
 * class name to their base, so both sides must agree. The Make methods create the parts and put
 * them into the popup's properties, which start as null. Crop is separate: the seed row creates
 * one for each recipe it shows.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Products.Popup;

namespace BrindleCove.Game.Buildings.Farming.Popup;

/// <summary>How the windows of the garden look.</summary>
public static class FarmPopupTemplates
{
    /// <summary>Of the row of seeds. The arrows stand at its ends.</summary>
    private const float HalfWidth = 280;

    public static Template<FarmRecipeSelectItem> Crop { get; } = new(nameof(Crop), b =>
    {
        var crop = b.SelectItem<FarmRecipeSelectItem, FarmRecipeDragStartArea>(nameof(Crop));
        crop.StoreSign = b.Icon(crop.AmountText, "storage", 40);
        return crop;
    });

    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(FarmPopup), MakeFarm);
        Templates.Add(PopupTemplateManager.Path + nameof(FarmEditModePopup), MakeEditMode);
        Templates.Add(PopupTemplateManager.Path + nameof(FarmSelectPopup), MakeSelect);
    }

    /// <summary>Only the window knows where there is room beside the field, so nothing has its place yet.</summary>
    private static FarmPopup MakeFarm(Builder b)
    {
        var popup = b.MapItemPopup<FarmPopup>();
        // The row's seeds stand 160 apart round the centre: four lie at -240, -80, 80 and 240,
        // within the 280 on either side, while a fifth would push the outer ones to 320.
        popup.RecipeSelectArea = b.SelectArea<FarmPopupRecipeSelectArea>(popup, HalfWidth);
        popup.RecipeSelectArea.InfoArea = b.InfoArea(popup.RecipeSelectArea);

        popup.ProductionInfoArea = b.ActionArea<FarmPopupProducingArea>(popup);
        popup.ProductionInfoArea.GrowSlip = b.GrowSlip(popup.ProductionInfoArea.Place);

        popup.CollectArea = b.ActionArea<FarmPopupCollectArea>(popup, icon: "basket", size: 158);
        // No facts here: name and hint are fixed texts, so nothing has to fill them in later.
        var slip = b.Slip(popup.CollectArea.Place, facts: 0);
        slip.Name.Write("farming.ripe");
        slip.Hint.Write("farming.sweep");
        return popup;
    }

    private static FarmPopupInfoArea InfoArea(this Builder b, FarmPopupRecipeSelectArea seeds)
    {
        var slip = b.Slip(seeds, facts: 3);
        // Zip pairs by position, so the icons must keep the order of the assignments below: price,
        // growing time, stock. It stops at the shorter list, and a fourth fact would get no icon.
        foreach (var (fact, icon) in slip.Facts.Zip(["coin", "clock", "storage"])) fact.Icon.Sprite = Pictures.Icon(icon);
        var area = slip.Root.Object.Add<FarmPopupInfoArea>();
        (area.TitleText, area.HintText) = (slip.Name, slip.Hint);
        (area.CoinAmount, area.GrowTime, area.InventoryAmountText) = (slip.Facts[0], slip.Facts[1], slip.Facts[2]);
        return area;
    }

    private static FarmSelectPopup MakeSelect(Builder b)
    {
        var popup = b.Popup<FarmSelectPopup>(560, 620).At(Align.MiddleRight, -60, -10);
        popup.Card = b.BuyCard(popup.Body, 132);
        popup.SelectButton = b.Button<VelButton>(popup.Footer, ButtonColor.Green, 320).Named("SelectButton");
        b.AddIcon(popup.SelectButton, "coin");
        return popup;
    }

    private static FarmEditModePopup MakeEditMode(Builder b)
    {
        var popup = b.Overlay<FarmEditModePopup>().At(Align.LowerCenter, 0, 36).Sized(900, 196);
        b.Slice(popup.Body, "panel", 900, 196, 0.8f).Filling();
        var field = b.Inset(popup.Body, 190, 132, 0.7f).At(Align.MiddleLeft, 38, 2);
        b.Icon(field, "farm-plot", 104).CenteredAt(Align.MiddleCenter, 0, 0);
        // Title and limit share one column from 254 to 564 of the 900 wide panel. The button
        // begins at 900 - 46 - 286 = 568, so a wider label or button would make them overlap.
        popup.TitleText = b.Label(popup.Body, TextStyle.Heading.Sized(36).Aligned(Align.MiddleLeft).OneLine, "", 310, 46)
            .At(Align.MiddleLeft, 254, 26);
        popup.LimitText = b.Label(popup.Body, TextStyle.Body.Colored(Ink.Hint).Aligned(Align.MiddleLeft), "", 310, 40)
            .At(Align.MiddleLeft, 254, -24);
        popup.PurchaseButton = b.Button<VelButton>(popup.Body, ButtonColor.Green, 286, 92).At(Align.MiddleRight, -46, 0).Named("PlaceButton");
        b.AddIcon(popup.PurchaseButton, "coin");
        popup.CancelButton = b.CloseButton<VelButton>(popup.Body).CenteredAt(Align.UpperRight, -10, -10);
        return popup;
    }
}
