using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Widgets;
using BrindleCove.Game.Buildings.Products;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Buildings.Furnaces.Popup;

/// <summary>How the windows of furnaces look.</summary>
public static class FurnacePopupTemplates
{
    public static Template<FurnaceIngredientItem> Ingredient { get; } = new(nameof(FurnaceIngredientItem), MakeIngredient);

    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(ZoomedFurnacePopup), MakeFurnace);
        Templates.Add(PopupTemplateManager.Path + nameof(FurnaceRewardPopup), MakeReward);
    }

    private static ZoomedFurnacePopup MakeFurnace(Builder b)
    {
        var popup = b.Popup<ZoomedFurnacePopup>(680, 800, footer: false).Filling();
        popup.Frame().Window.At(Align.MiddleRight).Sized(680, 800).At(Align.MiddleRight, -60, -6);
        popup.DropZone = BuildingDropZone.Make(b, popup);
        popup.DropZone.Transform.MoveToBack();

        var progress = b.Group(popup.Body, "Progress").Filling().Object.Add<ZoomedFurnaceAddProgressState>();
        progress.QuestionText = b.Label(progress, TextStyle.Body.Sized(31), "", 560, 42).At(Align.UpperCenter, 0, -4);
        var bar = b.Bar(progress, 470, 60);
        bar.Track.At(Align.UpperLeft, 6, -78);
        (progress.ProgressSlider, progress.ProgressText) = (bar.Mask.Object.Add<MaskSlider>(), bar.Label);
        var end = b.Picture(progress, Pictures.Ui("round"), 128).CenteredAt(Align.UpperLeft, 506, -106);
        progress.PrizeIcon = b.Picture(end, null, 88).CenteredAt(Align.MiddleCenter, 0, 4);
        popup.AddProgressState = progress;

        var rest = b.Group(popup.Body, "Rest").Filling().Object.Add<FurnaceCooldownState>();
        rest.RestText = b.Label(rest, TextStyle.Body.Sized(31), "", 560, 42).At(Align.UpperCenter, 0, -4);
        var time = b.Inset(rest, 278, 94, 0.8f).At(Align.UpperLeft, 4, -68);
        b.Icon(time, "clock", 62).CenteredAt(Align.MiddleLeft, 56, 1);
        rest.TimeText = b.Label(time, TextStyle.Number.Sized(44).Aligned(Align.MiddleLeft).OneLine, "", 170, 56).At(Align.MiddleLeft, 100, 1);
        rest.SkipGemButton = b.GemDeed(rest, "verb.wake", 284, 94).At(Align.UpperRight, -4, -68).Named("WakeButton");
        rest.Object.SetActive(false);
        popup.CooldownState = rest;

        b.Divider(popup.Body, 560).At(Align.UpperCenter, 0, -188);
        popup.HintText = b.Label(popup.Body, TextStyle.Hint.Sized(28), "", 570, 40).At(Align.UpperCenter, 0, -216);
        popup.IngredientSelectArea = b.Group(popup.Body, "Dock").Filling().Object.Add<FurnaceIngredientSelectArea>();
        popup.IngredientSelectArea.DockItemRoot = b.Group(popup.IngredientSelectArea, "Items").Sized(588, 400).At(Align.UpperCenter, 0, -272);
        return popup;
    }

    private static FurnaceIngredientItem MakeIngredient(Builder b)
    {
        const float width = 182, height = 184;
        var root = b.New<RectTransform>(nameof(FurnaceIngredientItem)).Sized(width, height);
        var item = root.Object.Add<FurnaceIngredientItem>();
        var closed = b.Slice(root, "inset", width, height).Filling();
        var open = b.Slice(root, "card", width, height).Filling();
        (closed.TakesTouches, open.TakesTouches) = (true, true);
        b.Glow(open, 76).CenteredAt(Align.MiddleCenter, 0, 18);
        (item.OpenGround, item.ClosedGround) = (open.Object, closed.Object);
        item.ResourceImage = b.Picture(root, null, 100).CenteredAt(Align.MiddleCenter, 0, 18);
        item.CountText = b.Label(root, TextStyle.Amount.Sized(34).Aligned(Align.MiddleRight).OneLine, "", 90, 42).At(Align.LowerRight, -18, 46);
        item.ProgressText = b.Label(root, TextStyle.Number.Sized(27), "", 120, 34).At(Align.LowerCenter, 0, 14);
        item.LockImage = b.Icon(root, "lock", 54).CenteredAt(Align.UpperRight, -32, -34).Object;
        item.HintButton = b.PictureButton<VelButton>(root, Pictures.Icon("search"), 58).CenteredAt(Align.UpperRight, -10, -10).Named("FindButton");
        item.HoldHandler = root.Object.Add<ButtonHoldHandler>();
        item.HoldHandler.TimePeriod = 0.3f;
        item.DraggableItem = root.Object.Add<DraggableItemComponent>();
        item.DraggableItem.DraggedItemTemplate = DraggableItem.Template;
        return item;
    }

    private static FurnaceRewardPopup MakeReward(Builder b)
    {
        var popup = b.New<RectTransform>(nameof(FurnaceRewardPopup)).Sized(1920, 1080).CenteredAt(Align.MiddleCenter).Object.Add<FurnaceRewardPopup>();
        b.Sunburst(popup, 1500).CenteredAt(Align.MiddleCenter, 0, 140);
        popup.PrizeImage = b.Picture(popup, null, 360).CenteredAt(Align.MiddleCenter, 0, 210);
        var title = b.Group(popup, "Title").Sized(760, 122).CenteredAt(Align.MiddleCenter, 0, -66);
        popup.TitleText = b.Ribbon(title, RibbonColor.Gold, "", 700);
        popup.RewardsArea = b.Row(popup, 16).CenteredAt(Align.MiddleCenter, 0, -204).Rect();

        var buttons = b.Group(popup, "Buttons").Sized(400, 200).CenteredAt(Align.MiddleCenter, 0, -366);
        popup.ButtonGroup = buttons.Object.Add<CanvasGroup>();
        var claim = b.Button<VelButton>(buttons, ButtonColor.Green, 350, 96).CenteredAt(Align.MiddleCenter).Named("ClaimButton");
        b.AddIcon(claim, "energy");
        popup.AcceptButton = popup.ClaimButton = claim;
        popup.AdButton = b.Button<VelButton>(buttons, ButtonColor.Wood, 350, 84).CenteredAt(Align.MiddleCenter, 0, -100).Named("WatchButton");
        b.AddIcon(popup.AdButton, "energy");
        var film = b.Icon(popup.AdButton.Face().Content, "video", 44);
        film.Transform.MoveToBack();
        var room = film.Object.Add<LayoutElement>();
        (room.MinWidth, room.PreferredWidth) = (48, 48);
        var main = b.New<RewardUIElement>("MainReward", buttons).Sized(10, 10).CenteredAt(Align.MiddleCenter, 100, 0);
        main.Parts = new(main.Rect(), b.New<Image>("Icon", main.Transform).Sized(0, 0), b.Label(main, TextStyle.Small));
        main.Parts.Text.Object.SetActive(false);
        popup.MainReward = main;
        popup.Confetti = b.ConfettiShower(popup);
        popup.Confetti.CenteredAt(Align.MiddleCenter, 0, 140);
        return popup;
    }
}
