using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Shop.Ads.Popup;

namespace BrindleCove.Game.Buildings.Furnaces.Popup;

/// <summary>How the windows of furnaces look.</summary>
public static class FurnacePopupTemplates
{
    /// <summary>The picture in the window, as its clips call it.</summary>
    private const string Furnace = "Furnace";

    private static readonly Clip BurnClip = Clip.Build(FurnaceCenterpieceAnimationComponent.IDLE_STATE_NAME, 2.4f, clip => clip
        .Animate(Furnace, Property.ScaleY, new(0, 1), new(1.2f, 1.025f, Ease.InOutSine), new(2.4f, 1, Ease.InOutSine)), loops: true);

    private static readonly Clip CelebrateClip =
        Clip.Build(FurnaceCenterpieceAnimationComponent.PROGRESS_COMPLETE_STATE_NAME, 0.8f, clip => clip
        .Animate(Furnace, Property.Y, new(0, 0), new(0.16f, 34, Ease.OutQuad), new(0.32f, 0, Ease.InQuad), new(0.46f, 22, Ease.OutQuad),
            new(0.6f, 0, Ease.InQuad))
        .Animate(Furnace, Property.Scale, new(0, 1), new(0.3f, 1.12f, Ease.OutQuad), new(0.8f, 1, Ease.InOutSine)));

    public static Template<FurnaceIngredientItem> Ingredient { get; } = new(nameof(FurnaceIngredientItem), MakeIngredient);

    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(ZoomedFurnacePopup), MakeZoomed);
        Templates.Add(PopupTemplateManager.Path + WindowedFurnacePopup.TemplateName, MakeWindowed);
        Templates.Add(PopupTemplateManager.Path + nameof(FurnaceRewardPopup), MakeReward);
    }

    private static ZoomedFurnacePopup MakeZoomed(Builder b)
    {
        var popup = b.Popup<ZoomedFurnacePopup>(680, 800, footer: false).Filling();
        popup.Frame().Window.At(Align.MiddleRight).Sized(680, 800);
        popup.DropZone = BuildingDropZone.Make(b, popup);
        popup.DropZone.Transform.MoveToBack();
        popup.HomeScreen = b.AddHomeScreen<ZoomedFurnaceAddProgressState>(popup.Body);
        return popup;
    }

    private static WindowedFurnacePopup MakeWindowed(Builder b)
    {
        var popup = b.Popup<WindowedFurnacePopup>(1240, 800, footer: false).Filling();
        popup.Frame().Window.At(Align.MiddleCenter, 0, -22).Sized(1240, 800);
        popup.Centerpiece = b.AddCenterpiece(popup.Body);
        var side = b.Group(popup.Body, "Side").Sized(588, 672).At(Align.MiddleRight);
        popup.HomeScreen = b.AddHomeScreen<WindowedFurnaceAddProgressState>(side);
        var progress = (WindowedFurnaceAddProgressState)popup.HomeScreen.AddProgressState;
        (progress.CenterpieceAnimationComponent, progress.IngredientTweenTarget) = (popup.Centerpiece, popup.Centerpiece.Picture.Transform);
        return popup;
    }

    /// <summary>An evening out of doors. The furnace stands in the middle of it, in its own light.</summary>
    private static FurnaceCenterpieceAnimationComponent AddCenterpiece(this Builder b, Component parent)
    {
        var frame = b.Inset(parent, 520, 640, 0.6f).At(Align.MiddleLeft, 0, 12);
        var scene = b.New<RectMask>("Scene", frame.Transform).Sized(508, 628).At(Align.MiddleCenter);
        scene.CornerRadius = 12;
        b.Picture(scene, Pictures.Ui("fireside"), 628).At(Align.MiddleCenter);
        var centerpiece = frame.Object.Add<FurnaceCenterpieceAnimationComponent>();
        centerpiece.Light = b.Glow(scene, 190).CenteredAt(Align.MiddleCenter, 0, -150).Transform;
        centerpiece.Picture = b.Picture(scene, null, 250).Named(Furnace).Sized(340, 250).CenteredAt(Align.MiddleCenter, 0, -150);
        centerpiece.Animator = scene.Object.Add<StatePlayer>();
        var graph = centerpiece.Animator.Graph;
        graph.Add(FurnaceCenterpieceAnimationComponent.IDLE_STATE_NAME, BurnClip);
        graph.Add(FurnaceCenterpieceAnimationComponent.PROGRESS_COMPLETE_STATE_NAME, CelebrateClip)
            .Then(FurnaceCenterpieceAnimationComponent.PROGRESS_COMPLETE_FINISHED_STATE_NAME);
        graph.Add(FurnaceCenterpieceAnimationComponent.PROGRESS_COMPLETE_FINISHED_STATE_NAME);
        return centerpiece;
    }

    private static FurnaceHomeScreen AddHomeScreen<TProgress>(this Builder b, Component parent)
        where TProgress : BaseFurnaceAddProgressState
    {
        var home = b.Group(parent, "Home").Filling().Object.Add<FurnaceHomeScreen>();
        var progress = b.Group(home, "Progress").Filling().Object.Add<TProgress>();
        progress.QuestionText = b.Label(progress, TextStyle.Body.Sized(31), "", 560, 42).At(Align.UpperCenter, 0, -4);
        progress.ProgressSlider = b.GoalBar(progress, 470, 60).At(Align.UpperLeft, 6, -78);
        progress.ProgressText = progress.ProgressSlider.Text;
        var end = b.Picture(progress, Pictures.Ui("round"), 128).CenteredAt(Align.UpperLeft, 506, -106);
        progress.ProgressEndIcon = b.Picture(end, null, 88).CenteredAt(Align.MiddleCenter, 0, 4);
        home.AddProgressState = progress;

        var rest = b.Group(home, "Rest").Filling().Object.Add<FurnaceCooldownState>();
        rest.RestText = b.Label(rest, TextStyle.Body.Sized(31), "", 560, 42).At(Align.UpperCenter, 0, -4);
        var time = b.Inset(rest, 278, 94, 0.8f).At(Align.UpperLeft, 4, -68);
        rest.Clock = time.RectTransform;
        b.Icon(time, "clock", 62).CenteredAt(Align.MiddleLeft, 56, 1);
        rest.TimeText = b.Label(time, TextStyle.Number.Sized(32).Aligned(Align.MiddleLeft), "", 160, 80)
            .At(Align.MiddleLeft, 100, 1);
        rest.SkipGemButton = b.GemDeed(rest, "verb.wake", 284, 94).At(Align.UpperRight, -4, -68).Named("WakeButton");
        rest.Object.SetActive(false);
        home.CooldownState = rest;

        b.Divider(home, 560).At(Align.UpperCenter, 0, -188);
        home.HintText = b.Label(home, TextStyle.Hint.Sized(28), "", 570, 40).At(Align.UpperCenter, 0, -216);
        home.IngredientSelectArea = b.Group(home, "Dock").Filling().Object.Add<FurnaceIngredientSelectArea>();
        home.IngredientSelectArea.DockItemRoot = b.Group(home.IngredientSelectArea, "Items").Sized(588, 400).At(Align.UpperCenter, 0, -272);
        return home;
    }

    private static FurnaceIngredientItem MakeIngredient(Builder b)
    {
        const float width = 182, height = 184;
        var root = b.New<RectTransform>(nameof(FurnaceIngredientItem)).Sized(width, height);
        var item = root.Object.Add<FurnaceIngredientItem>();
        var closed = b.Inset(root, width, height).Filling();
        var open = b.Card(root, width, height).Filling();
        (closed.TakesTouches, open.TakesTouches) = (true, true);
        b.Glow(open, 76).CenteredAt(Align.MiddleCenter, 0, 18);
        (item.OpenGround, item.ClosedGround) = (open.Object, closed.Object);
        item.ResourceImage = b.Picture(root, null, 100).CenteredAt(Align.MiddleCenter, 0, 18);
        item.CountText = b.Label(root, TextStyle.Amount.Sized(34).Aligned(Align.MiddleRight).OneLine, "", 90, 42)
            .At(Align.LowerRight, -18, 46);
        item.ProgressText = b.Label(root, TextStyle.Number.Sized(27), "", 120, 34).At(Align.LowerCenter, 0, 14);
        item.HintButton = b.PictureButton<VelButton>(root, Pictures.Icon("search"), 58).CenteredAt(Align.UpperRight, -10, -10)
            .Named("FindButton");
        item.QuestMark = QuestMark.AddTo(b, root, 66).CenteredAt(Align.UpperLeft, 14, -12);
        item.IngredientItemButtonHoldHandler = root.Object.Add<ButtonHoldHandler>();
        (item.IngredientItemButtonHoldHandler.TimePeriod, item.IngredientItemButtonHoldHandler.OnlyTapsCallOnRelease) = (0.3f, true);
        item.DraggableItem = root.Object.Add<DraggableItemComponent>();
        item.DraggableItem.DraggedItemTemplate = DraggableItem.Template;
        return item;
    }

    private static FurnaceRewardPopup MakeReward(Builder b)
    {
        var popup = b.Overlay<FurnaceRewardPopup>().CenteredAt(Align.MiddleCenter).Sized(1920, 1080);
        b.Sunburst(popup.Body, 1500).CenteredAt(Align.MiddleCenter, 0, 140);
        popup.PrizeImage = b.Picture(popup.Body, null, 360).CenteredAt(Align.MiddleCenter, 0, 210);
        var title = b.Group(popup.Body, "Title").Sized(760, 122).CenteredAt(Align.MiddleCenter, 0, -66);
        popup.TitleText = b.Ribbon(title, RibbonColor.Gold, "", 700);
        popup.RewardsArea = b.Row(popup.Body, 16).CenteredAt(Align.MiddleCenter, 0, -204).Rect();

        var buttons = b.Group(popup.Body, "Buttons").Sized(400, 200).CenteredAt(Align.MiddleCenter, 0, -366);
        popup.ButtonGroup = buttons.Object.Add<CanvasGroup>();
        popup.AcceptButton = popup.ClaimButton = b.Button(buttons, ButtonColor.Green, "verb.collect", 300).CenteredAt(Align.MiddleCenter)
            .Named("ClaimButton");
        popup.AdButton = b.ChatButton<VelButton>(buttons).CenteredAt(Align.MiddleCenter, 0, -100).Named("ChatButton");
        popup.Confetti = b.ConfettiShower(popup.Body);
        popup.Confetti.CenteredAt(Align.MiddleCenter, 0, 140);
        return popup;
    }
}
