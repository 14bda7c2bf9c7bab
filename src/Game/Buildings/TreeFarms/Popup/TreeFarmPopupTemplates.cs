/*
 * Builds the window of a tree bed and the window of the post, and hands each the parts it will
 * drive. Register puts both builders under the template path plus the window's type name, the same
 * name the windows' data pass to their base, so it has to run before either window is asked for.
 * Tree is the template for one entry of the picker. Texts written here are fixed; what depends on
 * the bed or post is filled in later by the Init methods.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Economy.Gems;

namespace BrindleCove.Game.Buildings.TreeFarms.Popup;

/// <summary>How the windows of the orchard look.</summary>
public static class TreeFarmPopupTemplates
{
    private const float SlipBelow = 270;
    private const float PickerRadius = 300;
    internal const float ToolAbove = 300;

    public static Template<TreeFarmSelectItem> Tree { get; } = new(nameof(Tree), b =>
    {
        var tree = b.SelectItem<TreeFarmSelectItem, TreeFarmDragStartArea>(nameof(Tree));
        var plate = b.Plate(tree, 116).CenteredAt(Align.UpperCenter, 0, 4);
        b.Icon(plate, "coin", 36).CenteredAt(Align.MiddleLeft, 28, 2);
        tree.PriceText = plate.Object.GetBelow<Label>()!;
        tree.PriceText.CenteredAt(Align.MiddleCenter, 16, 3);
        return tree;
    });

    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(TreeFarmPopup), MakeBed);
        Templates.Add(PopupTemplateManager.Path + nameof(TreeFarmPostInfoPopup), MakePost);
    }

    private static TreeFarmPopup MakeBed(Builder b)
    {
        var popup = b.MapItemPopup<TreeFarmPopup>();
        popup.TreeSelectArea = b.SelectArea<TreeFarmSelectArea>(popup, PickerRadius);
        popup.TreeSelectArea.InfoArea = b.InfoArea(popup.TreeSelectArea);

        popup.TreeFarmFeedArea = b.ActionArea<TreeFarmFeedArea>(popup, ToolAbove);
        var lack = b.LackSlip(popup.TreeFarmFeedArea.Place, SlipBelow);
        popup.FeedBuyArea = lack.Root.Object.Add<MissingGoodsArea>();
        (popup.FeedBuyArea.Slip, popup.FeedBuyArea.Question) = (lack, GemSpendReasonType.BuyWithGem);

        popup.ProductionInfoArea = b.ActionArea<TreeFarmProducingArea>(popup, ToolAbove);
        popup.ProductionInfoArea.GrowSlip = b.GrowSlip(popup.ProductionInfoArea.Place, SlipBelow);

        popup.CollectArea = b.ActionArea<TreeFarmCollectArea>(popup, ToolAbove, "basket", 158);
        // No facts are needed: the name and the hint for ripe fruit are the same for whatever tree
        // it is, so both are written once here.
        var slip = b.Slip(popup.CollectArea.Place, facts: 0, SlipBelow);
        slip.Name.Write("farming.ripe");
        slip.Hint.Write("orchard.sweep");
        return popup;
    }

    private static TreeFarmInfoArea InfoArea(this Builder b, TreeFarmSelectArea trees)
    {
        var slip = b.Slip(trees, facts: 2, SlipBelow);
        // Zip pairs by position: Facts[0] gets the coin and Facts[1] the tree. The assignment to
        // CoinAmount and LimitText below relies on the same order.
        foreach (var (fact, icon) in slip.Facts.Zip(["coin", "task-tree"])) fact.Icon.Sprite = Pictures.Icon(icon);
        var area = slip.Root.Object.Add<TreeFarmInfoArea>();
        (area.TitleText, area.HintText, area.CoinAmount, area.LimitText) = (slip.Name, slip.Hint, slip.Facts[0], slip.Facts[1]);
        return area;
    }

    private static TreeFarmPostInfoPopup MakePost(Builder b)
    {
        var popup = b.Popup<TreeFarmPostInfoPopup>(560, 620, "orchard.title").At(Align.MiddleRight, -60, -10);
        var card = b.BuyCard(popup.Body, 132);
        // The component goes on the object that holds the card's name, and the button is added to
        // that same object, so the card itself can be tapped.
        var item = popup.Item = card.Name.Transform.Parent!.Object.Add<TreeFarmPostInfoItem>();
        (item.Card, item.ItemButton) = (card, item.Object.Add<Button>());
        item.PurchaseButton = b.Button<VelButton>(popup.Footer, ButtonColor.Green, 320).Named("BuildButton");
        b.AddIcon(item.PurchaseButton, "coin");
        return popup;
    }
}
