using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Widgets;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Economy.Gems;

namespace BrindleCove.Game.Buildings.Production.Popup;

/// <summary>How the windows of workshops look.</summary>
public static class ProductionPopupTemplates
{
    private const float GreyAlpha = 0.6f;

    /// <summary>How far the cross of a waiting order reaches over the side of its place.</summary>
    private const float CrossOverhang = 16;

    public static Template<ProductionSelectItem> Recipe { get; } = new(nameof(Recipe), MakeRecipe);
    public static Template<ProductionIngredientItem> Ingredient { get; } = new(nameof(Ingredient), b => MakeIngredient(b, 168));
    public static Template<ProductionIngredientItem> NarrowIngredient { get; } = new(nameof(NarrowIngredient), b => MakeIngredient(b, 108));

    public static IReadOnlyDictionary<SlotLook, Template<ProductionSlotItem>> Slots { get; } = Enum.GetValues<SlotLook>()
        .ToDictionary(look => look, look => new Template<ProductionSlotItem>($"Slot{look}", b => MakeSlot(b, look)));

    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(ProductionPopup), MakeWorkshop);
        Templates.Add(PopupTemplateManager.Path + nameof(GemAccelerationPopup), MakeGemAcceleration);
    }

    private static ProductionPopup MakeWorkshop(Builder b)
    {
        var popup = b.New<RectTransform>(nameof(ProductionPopup)).Filling().Object.Add<ProductionPopup>();
        b.Outside(popup).Filling();
        popup.DragEndArea = BuildingDropZone.Make(b, popup);
        popup.SlotArea = b.Board(popup);
        popup.SlotArea.Popup = popup;

        var window = b.New<Canvas>("Window", popup.Transform).Sized(704, 972); // the popup places it
        popup.Window = window.RectTransform;
        popup.WindowCanvas = window.Object.Add<CanvasGroup>();
        b.Slice(window, "panel", 704, 972, 1.1f).Filling();
        popup.HeaderArea = b.Header(window);
        popup.CloseButton = b.CloseButton<VelButton>(window).CenteredAt(Align.UpperRight, -16, -22);

        var body = b.Group(window, "Body").Filling(new Insets(46, 84, 46, 42));
        popup.HeaderArea.HintText = b.Label(body, TextStyle.Hint.Sized(29).OneLine, "", 600, 40).At(Align.UpperCenter, 0, 4);
        popup.SelectArea = b.Recipes(body, popup, nameof(popup.SelectArea));
        popup.BuffedSelectArea = b.Recipes(body, popup, nameof(popup.BuffedSelectArea));
        popup.MultiplierSwitch = b.Times(body);
        (popup.MultiplierSwitch.SingleRecipes, popup.MultiplierSwitch.MultipliedRecipes) =
            (popup.SelectArea.Object, popup.BuffedSelectArea.Object);
        popup.IngredientArea = b.Ingredients(body);
        popup.IngredientArea.Popup = popup;

        popup.UpgradeArea = b.Group(body, "Upgrade").Filling().Object.Add<ProductionUpgradeArea>();
        popup.UpgradeArea.Popup = popup;
        popup.UpgradeArea.UpgradeStarController = b.StageStar(popup.UpgradeArea, 96).CenteredAt(Align.LowerLeft, 66, 46);
        var improve = b.Button<VelButton>(popup.UpgradeArea, ButtonColor.Wood, 448, 84).At(Align.LowerCenter, 36, 4).Named("ImproveButton");
        b.AddIcon(improve, "up");
        popup.UpgradeArea.UpgradeButton = improve;
        popup.UpgradeArea.LevelLockText = b.Label(popup.UpgradeArea, TextStyle.Hint.Sized(26), "", 400, 84).At(Align.LowerCenter, 36, 4);
        popup.CheatGetResButton = b.StaffButton(body, "gift").CenteredAt(Align.LowerLeft, 6, 46);
        popup.BuyIngredientsArea = b.MissingBubble(body);
        popup.BuyIngredientsArea.Popup = popup;
        return popup;
    }

    private static ProductionPopupHeaderArea Header(this Builder b, Component window)
    {
        var header = b.Group(window, "Header").Filling().Object.Add<ProductionPopupHeaderArea>();
        header.TitleText = b.Ribbon(header, RibbonColor.Coral, "", 500);
        var ribbon = header.TitleText.Transform.Parent!.Object.Get<Image>()!;
        header.RightArrow = b.PictureButton<VelButton>(ribbon, Pictures.Ui("arrow-button"), 76).CenteredAt(Align.MiddleCenter, 246, 4)
            .Named("NextWorkshop");
        header.LeftArrow = b.PictureButton<VelButton>(ribbon, Pictures.Ui("arrow-button"), 76).CenteredAt(Align.MiddleCenter, -246, 4)
            .Named("PreviousWorkshop");
        header.LeftArrow.Transform.LocalScale = new(-1, 1, 1);
        return header;
    }

    private static ProductionPopupSelectArea Recipes(this Builder b, Component body, ProductionPopup popup, string name)
    {
        var area = b.Group(body, name).Filling().Object.Add<ProductionPopupSelectArea>();
        area.Popup = popup;
        area.ItemRoot = b.Group(area, "Items").Sized(600, 396).At(Align.UpperLeft, 4, -46);
        (area.CanvasRT, area.DraggableItemRoot) = (popup.Rect(), popup.Transform);

        var pager = b.Group(area, "Pager").Filling();
        area.PaginationArea = area.Object.Add<PaginationArea>();
        var (next, previous) = (b.PageArrow(pager, "Next"), b.PageArrow(pager, "Previous"));
        next.CenteredAt(Align.UpperRight, 38, -246);
        previous.CenteredAt(Align.UpperLeft, -38, -246).Transform.LocalScale = new(-1, 1, 1);
        (area.PaginationArea.Root, area.PaginationArea.ContentArea) =
            (pager.Object, b.Row(pager, 6).Sized(300, 30).CenteredAt(Align.UpperCenter, 0, -478).Transform);
        (area.PaginationArea.PreviousPageButton, area.PaginationArea.NextPageButton) = (previous, next);
        area.PaginationArea.MarkerTemplate = AreaBuilders.PageMarker;
        return area;
    }

    private static VelButton PageArrow(this Builder b, Component pager, string name) =>
        b.PictureButton<VelButton>(pager, Pictures.Ui("arrow-button"), 84).Named(name);

    private static ProductionSelectItem MakeRecipe(Builder b)
    {
        const float width = 296, height = 192;
        var root = b.New<RectTransform>(nameof(Recipe)).Sized(width, height);
        var item = root.Object.Add<ProductionSelectItem>();
        var open = b.Card(root, width, height).Filling();
        open.TakesTouches = true;
        var locked = b.Inset(root, width, height).Filling();
        locked.TakesTouches = true;
        (item.OpenGround, item.LockedGround) = (open.Object, locked.Object);
        item.Flare = b.ChosenCard(root, width, height).Filling().Object;
        item.ReadyToProductionVFX = b.Glow(root, 100).CenteredAt(Align.MiddleCenter, 0, 4).Object;
        var hole = b.New<DashedFrame>("Hole", root).Sized(230, 130).CenteredAt(Align.MiddleCenter);
        hole.Color = Color.FromHex("#62ac35");
        item.Hole = hole.Object;
        item.Hole.SetActive(false);

        var picture = b.Group(root, "Picture").Sized(128, 128).CenteredAt(Align.MiddleCenter, 0, 4);
        item.Icon = b.Picture(picture, null, 128).Filling();
        item.GrayscaleIcon = b.Picture(picture, null, 128).Filling(new Insets(0, -10, 0, 10));
        item.GrayscaleIcon.ShowGrey(opacity: GreyAlpha);

        item.AmountText = b.Label(root, TextStyle.Amount.Aligned(Align.MiddleRight).OneLine, "", 120, 44).At(Align.LowerRight, -26, 22);
        item.UnlockText = b.Label(root, TextStyle.Heading.Sized(28).Colored(Ink.Hint).OneLine, "", 260, 36).At(Align.LowerCenter, 0, 18);
        item.LevelLockArea = item.UnlockText.Object;
        item.UpgradeLockedArea = b.StageStar(root, 84).CenteredAt(Align.UpperRight, -44, -42);
        var flag = b.Slice(root, "ribbon-small-gold", 130, 56, 0.55f).CenteredAt(Align.UpperLeft, 52, -22);
        item.MultiplierText = b.Label(flag, TextStyle.On(Ink.OnGold, 28), "", 80, 36).CenteredAt(Align.MiddleCenter, 0, 4);
        item.MultiplierBg = flag.Object;
        item.SelectionArrow = b.Group(root, "Arrow"); // empty: the building can't be missed

        item.SlidyItem = root.Object.Add<SlidyItem>();
        (item.SlidyItem.SlidyTransform, item.SlidyItem.Icon) = (picture, item.Icon.Object);
        var drag = root.Object.Add<ProductionDragStartArea>();
        (drag.SelectItem, drag.DraggableItem, item.DragStartArea) = (item, root.Object.Add<DraggableItemComponent>(), drag);
        drag.DraggableItem.DraggedItemTemplate = DraggableItem.Template;
        return item;
    }

    /// <summary>Once or many at a time.</summary>
    private static MultiplierSwitch Times(this Builder b, Component parent)
    {
        var track = b.Slice(parent, "input-field", 136, 54, 0.7f).At(Align.UpperRight, -2, -452);
        track.TakesTouches = true;
        var times = track.Object.Add<MultiplierSwitch>();
        times.MultiplierRecipeButton = track.Object.Add<VelButton>();
        times.Knob = b.Slice(track, "button-wood", 64, 48, 0.5f).CenteredAt(Align.MiddleLeft, 36, 0).RectTransform;
        (times.FirstPosition, times.LastPosition) = (36, 100);
        b.Label(track, TextStyle.On(Ink.OnWood, 26), "x1", 60, 36).CenteredAt(Align.MiddleLeft, 36, 3);
        b.Label(track, TextStyle.On(Ink.OnWood, 26), "x2", 60, 36).CenteredAt(Align.MiddleLeft, 100, 3);
        return times;
    }

    private static ProductionPopupIngredientArea Ingredients(this Builder b, Component body)
    {
        var area = b.Inset(body, 608, 232).At(Align.UpperCenter, 0, -516).Object.Add<ProductionPopupIngredientArea>();
        area.ProductNameText = b.Label(area, TextStyle.Heading.Sized(34).Aligned(Align.MiddleLeft).OneLine, "", 300, 44)
            .At(Align.UpperLeft, 34, -24);
        area.LimitText = b.Label(area, TextStyle.Small.Aligned(Align.MiddleRight).OneLine, "", 110, 40).At(Align.UpperLeft, 330, -26);
        b.Icon(area, "clock", 44).CenteredAt(Align.UpperLeft, 470, -46);
        area.TimeText = b.Label(area, TextStyle.Number.Sized(30).Aligned(Align.MiddleLeft).OneLine, "", 96, 40)
            .At(Align.UpperLeft, 500, -26);
        area.ItemRoot = b.Row(area, 18).At(Align.LowerCenter, 0, 32).RectTransform;
        // Whoever is led on to another recipe by a double click isn't led away from that, too
        area.ItemRoot.Object.Add<CanvasGroup>().SecondsToNotice = SecondClick.SecondsToCome;
        b.Icon(b.Group(area.ItemRoot, "To").Sized(52, 112), "arrow-right", 50).CenteredAt(Align.MiddleCenter);
        var product = b.IconWithAmount(b.Group(area.ItemRoot, "Product").Sized(128, 112), null, "", 104);
        product.Root.CenteredAt(Align.MiddleCenter);
        (area.ProductIcon, area.ProductAmountText) = (product.Icon, product.Text);
        return area;
    }

    private static ProductionIngredientItem MakeIngredient(Builder b, float width)
    {
        var isNarrow = width < 150;
        var root = b.New<RectTransform>(nameof(Ingredient)).Sized(width, 112);
        var item = root.Object.Add<ProductionIngredientItem>();
        item.Ground = b.Card(root, width, 112, 0.7f).Filling();
        item.Icon = b.Picture(root, null, isNarrow ? 64 : 72).CenteredAt(Align.MiddleLeft, isNarrow ? 44 : 46, isNarrow ? 12 : 3);
        var style = TextStyle.Number.Sized(isNarrow ? 26 : 32).OneLine;
        item.InventoryText = b.Label(root, style, "", isNarrow ? 100 : 76, 40)
            .At(isNarrow ? Align.LowerRight : Align.MiddleRight, isNarrow ? -10 : -8, isNarrow ? 8 : 2);
        item.InventoryText.FitFontSize = (18, style.Size); // some have hundreds of it
        item.HintButton = b.PictureButton<VelButton>(root, Pictures.Icon("search"), 56).CenteredAt(Align.UpperRight, -4, -6)
            .Named("FindButton");
        item.LockImage = b.Icon(root, "lock", 46).CenteredAt(Align.UpperRight, -6, -8).Object;
        return item;
    }

    private static ProductionPopupBuyIngredientsArea MissingBubble(this Builder b, Component body)
    {
        var bubble = b.Slice(body, "bubble", 612, 136).At(Align.LowerCenter, 0, -10);
        bubble.TakesTouches = true;
        var area = bubble.Object.Add<ProductionPopupBuyIngredientsArea>();
        area.Tail = b.Tail(bubble, Align.UpperCenter, 0).RectTransform;
        area.LackText = b.Label(bubble, TextStyle.Heading.Sized(31).Aligned(Align.LowerLeft), "", 340, 64).At(Align.MiddleLeft, 34, 23);
        area.HintText = b.Label(bubble, TextStyle.Small.Aligned(Align.MiddleLeft).OneLine, "", 340, 34).At(Align.MiddleLeft, 34, -27);
        area.BuyButton = b.GemDeed(bubble, "verb.buy", 196, 80).At(Align.MiddleRight, -34, 2).Named("BuyMissingButton");
        area.BuyButton.AsksFirst = false;
        var find = b.Button(bubble, ButtonColor.Wood, "verb.find", 196, 80).At(Align.MiddleRight, -34, 2).Named("FindMissingButton");
        b.AddIcon(find, "search");
        area.SearchButton = find;
        area.CancelButton = b.CloseButton<VelButton>(bubble, 62).CenteredAt(Align.UpperRight, -6, -6);
        bubble.Object.SetActive(false);
        return area;
    }

    /// <summary>For the places.</summary>
    private static ProductionPopupSlotArea Board(this Builder b, Component popup)
    {
        const float width = ProductionPopupSlotArea.FullWidth, height = 292;
        var board = b.New<Canvas>("Places", popup.Transform).Sized(width, height).At(Align.LowerLeft, 36, 28);
        b.Slice(board, "panel", width, height, 0.8f).Filling();
        var area = board.Object.Add<ProductionPopupSlotArea>();
        area.View = b.ScrollList(board, width - ProductionPopupSlotArea.Rims, 270, 15, horizontal: true).CenteredAt(Align.MiddleCenter);
        area.View.Content.Object.Get<Row>()!.Padding = new(CrossOverhang, 0, CrossOverhang, 0);
        area.Arrows = b.ScrollArrows(area.View);
        return area;
    }

    private static ProductionSlotItem MakeSlot(Builder b, SlotLook look)
    {
        const float width = 194;
        var root = b.New<RectTransform>($"Slot{look}").Sized(width, 222);
        var item = root.Object.Add<ProductionSlotItem>();
        var piece = look switch { SlotLook.Ready => "card-chosen", SlotLook.Running => "card", _ => "inset" };
        var card = b.Slice(root, piece, width, 144, 0.8f).At(Align.UpperCenter);
        if (look is SlotLook.Running or SlotLook.Waiting or SlotLook.Ready)
        {
            if (look != SlotLook.Waiting) b.Glow(card, 76).CenteredAt(Align.MiddleCenter, 0, 4);
            var size = look switch { SlotLook.Running => 78, SlotLook.Waiting => 84, _ => 98 };
            var goods = b.IconWithAmount(card, null, "", size);
            goods.Root.CenteredAt(Align.MiddleCenter, 0, look == SlotLook.Running ? 26 : 2);
            (item.Icon, item.AmountText) = (goods.Icon, goods.Text);
        }

        switch (look)
        {
            case SlotLook.Running:
                var bar = b.Bar(card, 166, 38);
                bar.Track.At(Align.LowerCenter, 0, 12);
                var finish = b.GemDeed(root, "verb.finish", 186, 72).At(Align.LowerCenter).Named("FinishButton");
                (item.CompleteWithGemButton, item.RemainingTimeDifferenceUI) = (finish, bar.CountDown(finish));
                item.WorkText = b.PlaceName(root, "workshop.atwork").Object;
                break;
            case SlotLook.Waiting:
                item.DeleteOrderButton = b.CloseButton<VelButton>(card, 46).CenteredAt(Align.UpperRight, -8, -8).Named("CancelOrder");
                b.PlaceName(root, "workshop.next");
                break;
            case SlotLook.Ready:
                b.Icon(card, "check", 50).CenteredAt(Align.UpperLeft, 30, -28);
                item.ClaimButton = b.Button(root, ButtonColor.Green, "verb.collect", 186, 72).At(Align.LowerCenter).Named("CollectButton");
                break;
            case SlotLook.Free:
                b.New<DashedFrame>("Dashes", card.Transform).Sized(150, 100).CenteredAt(Align.MiddleCenter);
                item.FreeText = b.PlaceName(root, "workshop.free").Object;
                var invitation = b.Group(root, "Invitation").Filling();
                var lit = b.ChosenCard(invitation, width, 144, 0.8f).At(Align.UpperCenter);
                b.New<DashedFrame>("Dashes", lit.Transform).Sized(150, 100).CenteredAt(Align.MiddleCenter).Color = Color.FromHex("#62ac35");
                b.PlaceName(invitation, "workshop.drop");
                item.Invitation = invitation.Object;
                item.Invitation.SetActive(false);
                break;
            case SlotLook.ForSale:
                b.New<DashedFrame>("Dashes", card.Transform).Sized(150, 100).CenteredAt(Align.MiddleCenter);
                b.Icon(card, "plank", 66).CenteredAt(Align.MiddleCenter, 0, 2);
                item.PurchaseNewButton = b.GemDeed(root, "verb.open", 186, 72).At(Align.LowerCenter).Named("OpenPlaceButton");
                break;
            case SlotLook.ByStep:
                item.Star = b.StageStar(card, 92).CenteredAt(Align.MiddleCenter, 0, 2);
                item.Lock = b.Icon(card, "lock", 66).CenteredAt(Align.MiddleCenter, 0, 2).Object;
                item.AddNewButton = b.Button(root, ButtonColor.Wood, "verb.lookat", 186, 72).At(Align.LowerCenter).Named("StepButton");
                item.LevelText = b.Label(root, TextStyle.Heading.Sized(28).Colored(Ink.Hint), "", 186, 44).At(Align.LowerCenter, 0, 16);
                break;
        }
        return item;
    }

    private static Component PlaceName(this Builder b, Component root, string key) =>
        b.Text(root, TextStyle.Heading.Sized(28).Colored(Ink.Hint), key, 186, 44).At(Align.LowerCenter, 0, 16);

    private static GemAccelerationPopup MakeGemAcceleration(Builder b)
    {
        var popup = b.Popup<GemAccelerationPopup>(620, 520, "workshop.finishnow", RibbonColor.Teal);
        b.PerchHen(popup);
        var thing = b.Inset(popup.Body, 520, 158);
        b.Glow(thing, 82).CenteredAt(Align.MiddleLeft, 90, 0);
        var goods = b.IconWithAmount(thing, null, "", 118);
        goods.Root.CenteredAt(Align.MiddleLeft, 90, 2);
        (popup.Icon, popup.AmountText) = (goods.Icon, goods.Text);
        popup.NameText = b.Label(thing, TextStyle.Heading.Aligned(Align.MiddleLeft).OneLine, "", 300, 42).At(Align.UpperLeft, 178, -26);
        var bar = b.Bar(thing, 300, 44);
        bar.Track.At(Align.UpperLeft, 176, -76);
        b.Text(popup.Body, TextStyle.Heading, "ui.popup.gem.acceleration.completeactiveslot", 520, 90);
        popup.CancelButton = b.Button(popup.Footer, ButtonColor.Grey, "verb.notnow", 244);
        popup.GemButton = b.GemButton<NoConfirmationGemButton>(popup.Footer, 244).Named("FinishNowButton");
        b.Verb(popup.GemButton, "verb.finish");
        popup.Countdown = bar.CountDown(popup.GemButton);
        return popup;
    }
}
