/*
 * Builds the two windows of an animal house in code and registers them by name. Make sets up the
 * animal window with its tools, slips and side panel; MakeBuilding only sets up an empty list,
 * which AnimalBuildingPopup fills from Item. Both kinds of card come from AddItem, so a change
 * there shows in both windows.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Products.Popup;

namespace BrindleCove.Game.Buildings.Animals.Popup;

/// <summary>How the window of an animal house looks.</summary>
public static class AnimalPopupTemplates
{
    /// <summary>
    /// The tools stand in an arc around the middle: basket at (-309, 135), feed at (0, 306),
    /// special feed at (309, 135).
    /// </summary>
    private const float SlipBelow = 290;
    private const float Aside = 309;
    private const float Above = 306;
    private const float AboveAside = 135;

    private const float CardWidth = 372;
    private const float CardHeight = 252;
    private const float AnimalHeight = 400;

    /// <summary>One of the animals that may live in a house.</summary>
    public static Template<AnimalBuildingItem> Item { get; } =
        new(nameof(Item), b => AddItem(b, b.New<RectTransform>("Animal").Sized(CardWidth, AnimalHeight)));

    /// <summary>
    /// Has to run before either window is opened. The keys end in the class names, which the popup
    /// data pass on as well, so renaming a class changes both together.
    /// </summary>
    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(AnimalPopup), Make);
        Templates.Add(PopupTemplateManager.Path + nameof(AnimalBuildingPopup), MakeBuilding);
    }

    private static AnimalPopup Make(Builder b)
    {
        var popup = b.MapItemPopup<AnimalPopup>();
        var tools = popup.AnimalActionSelectArea = popup.Object.Add<AnimalActionSelectArea>();
        tools.CollectActionItem = Tool<AnimalCollectActionItem>(b, popup, -Aside, AboveAside, "basket");
        tools.FeedActionItem = Tool<AnimalFeedActionItem>(b, popup, 0, Above);
        tools.SpecialFeedActionItem = Tool<AnimalSpecialFeedActionItem>(b, popup, Aside, AboveAside);
        // Word, work and lack take nearly the same place below the middle; AnimalPopup switches
        // them on and off so that they don't cover each other.
        popup.Word = b.Slip(popup.PopupViewArea, facts: 0, SlipBelow);
        var work = b.GrowSlip(popup.PopupViewArea, SlipBelow - 32);
        popup.ProducingArea = work.Object.Add<AnimalPopupProducingArea>();
        popup.ProducingArea.Slip = work;
        var lack = b.LackSlip(popup.PopupViewArea, SlipBelow);
        popup.InfoArea = lack.Root.Object.Add<AnimalPopupInfoArea>();
        // Sits on the same object as the info area, so hiding that area hides the slip too.
        popup.InfoArea.Feed = lack.Root.Object.Add<MissingGoodsArea>();
        popup.InfoArea.Feed.Slip = lack;

        var panel = b.SidePanel(popup, 470, 560);
        popup.BuyArea = panel.Root.Object.Add<AnimalPopupBuyArea>();
        (popup.BuyArea.Title, popup.BuyArea.CloseButton) = (panel.Title, panel.Close);
        popup.BuyArea.Animal = AddItem(b, b.Group(panel.Root, "Animal").Sized(CardWidth, AnimalHeight).At(Align.LowerCenter, 0, 42));
        return popup;
    }

    private static AnimalBuildingPopup MakeBuilding(Builder b)
    {
        var popup = b.Popup<AnimalBuildingPopup>(560, 640, footer: false).At(Align.MiddleRight, -60, -10);
        // The list is 460 high, which leaves 60 to spare around a card of 400.
        popup.ItemList = b.ScrollList(popup.Body, 460, AnimalHeight + 60);
        return popup;
    }

    private static AnimalBuildingItem AddItem(Builder b, RectTransform root)
    {
        var item = root.Object.Add<AnimalBuildingItem>();
        var place = b.Group(root, "Card").Sized(CardWidth, CardHeight).At(Align.UpperCenter);
        item.ItemButton = place.Object.Add<Button>();
        item.Card = b.BuyCard(place, 128, CardWidth, CardHeight);
        // The centre lies 252 + 30 = 282 below the top; as the label is 60 high, it begins right
        // where the card ends.
        item.LifeText = b.Label(root, TextStyle.Small.Sized(24), "", CardWidth, 60).CenteredAt(Align.UpperCenter, 0, -CardHeight - 30);
        item.PurchaseButton = b.Button<VelButton>(root, ButtonColor.Green, 280).At(Align.LowerCenter).Named("BuyAnimalButton");
        b.AddIcon(item.PurchaseButton, "coin");
        return item;
    }

    /// <summary>
    /// Creates a tool and puts its root at x and y, counted from the middle.
    /// </summary>
    private static T Tool<T>(Builder b, AnimalPopup popup, float x, float y, string? icon = null) where T : AnimalActionItem
    {
        var tool = b.ActionArea<T>(popup, y, icon);
        tool.ActionItem.Root.CenteredAt(Align.MiddleCenter, x, y);
        return tool;
    }
}
