using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Products;

namespace BrindleCove.Game.Buildings.Animals.Popup;

/// <summary>How the window of an animal house looks.</summary>
public static class AnimalPopupTemplates
{
    private const float SlipBelow = 290;
    private const float Aside = 309;
    private const float Above = 306;
    private const float AboveAside = 135;

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(AnimalPopup), Make);

    private static AnimalPopup Make(Builder b)
    {
        var popup = b.MapItemPopup<AnimalPopup>();
        popup.AnimalActionItems =
        [
            Tool<AnimalCollectActionItem>(b, popup, -Aside, AboveAside, "basket"),
            Tool<AnimalFeedActionItem>(b, popup, 0, Above),
            Tool<AnimalSpecialFeedActionItem>(b, popup, Aside, AboveAside),
        ];
        popup.Word = b.Slip(popup.Content, SlipBelow, facts: 0);
        popup.ProducingArea = b.GrowSlip(popup.Content, SlipBelow - 32);
        popup.ProducingArea.Rect().SetSize(new(630, 204)); // room for a whole sentence below the time
        popup.ProducingArea.LeftText.Sized(250, 34).At(Align.UpperLeft, 154, -138);
        var lack = b.LackSlip(popup.Content, SlipBelow);
        popup.InfoArea = lack.Root.Object.Add<MissingGoodsArea>();
        popup.InfoArea.Slip = lack;

        var panel = b.SidePanel(popup, 470, 560);
        popup.BuyArea = panel.Root.Object.Add<AnimalPopupBuyArea>();
        (popup.BuyArea.Title, popup.BuyArea.CloseButton, popup.BuyArea.BuyButton) = (panel.Title, panel.Close, panel.Deed.Named("BuyAnimalButton"));
        var place = b.Group(panel.Root, "Card").Sized(372, 276).CenteredAt(Align.MiddleCenter, 0, 24);
        popup.BuyArea.Card = b.BuyCard(place, 128, 372, 276);
        return popup;
    }

    private static T Tool<T>(Builder b, AnimalPopup popup, float x, float y, string? icon = null) where T : AnimalActionItem
    {
        var tool = b.ActionArea<T>(popup, y, icon);
        tool.ActionItem.Root.CenteredAt(Align.MiddleCenter, x, y);
        return tool;
    }
}
