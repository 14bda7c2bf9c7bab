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
        popup.TreeSelectArea.InfoArea = b.Slip(popup.TreeSelectArea, facts: 2, SlipBelow);
        foreach (var (fact, icon) in popup.TreeSelectArea.InfoArea.Facts.Zip(["coin", "task-tree"])) fact.Icon.Sprite = Pictures.Icon(icon);

        popup.TreeFarmFeedArea = b.ActionArea<TreeFarmFeedArea>(popup, ToolAbove);
        var lack = b.LackSlip(popup.TreeFarmFeedArea.Place, SlipBelow);
        popup.FeedBuyArea = lack.Root.Object.Add<MissingGoodsArea>();
        (popup.FeedBuyArea.Slip, popup.FeedBuyArea.Question) = (lack, GemSpendReasonType.BuyWithGem);

        popup.ProductionInfoArea = b.ActionArea<TreeFarmProducingArea>(popup, ToolAbove);
        popup.ProductionInfoArea.GrowSlip = b.GrowSlip(popup.ProductionInfoArea.Place, SlipBelow);

        popup.CollectArea = b.ActionArea<TreeFarmCollectArea>(popup, ToolAbove, "basket", 158);
        var slip = b.Slip(popup.CollectArea.Place, facts: 0, SlipBelow);
        slip.Name.Write("farming.ripe");
        slip.Hint.Write("orchard.sweep");
        return popup;
    }

    private static TreeFarmPostInfoPopup MakePost(Builder b)
    {
        var popup = b.Popup<TreeFarmPostInfoPopup>(560, 620, "orchard.title").At(Align.MiddleRight, -60, -10);
        popup.Card = b.BuyCard(popup.Body, 132);
        popup.ItemButton = popup.Card.Name.Transform.Parent!.Object.Add<Button>();
        popup.PurchaseButton = b.Button<VelButton>(popup.Footer, ButtonColor.Green, 320).Named("BuildButton");
        b.AddIcon(popup.PurchaseButton, "coin");
        return popup;
    }
}
