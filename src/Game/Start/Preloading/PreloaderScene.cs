using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Gems;

namespace BrindleCove.Game.Start.Preloading;

/// <summary>The loading screen: the picture of the cove, a bar, a tip below it and, in the end, the way in.</summary>
public static class PreloaderScene
{
    /// <summary>The picture of the cove, among the resources. The program shows it before there is any scene.</summary>
    public const string KeyArt = "KeyArt";

    /// <summary>The file of a small one of it, which a starting game has read in a moment.</summary>
    public const string SmallKeyArt = KeyArt + ".jpg";

    /// <summary>On the button that leads to the harbour book.</summary>
    internal const string SavedGames = "preloader.ui.saveprogress";

    /// <summary>Below the main scene's canvas, whose windows must be seen while the bar still stands.</summary>
    private const int CanvasOrder = -1;

    public static void Build(SceneBuilder b)
    {
        var canvas = b.New<Canvas>("PreloaderCanvas");
        canvas.Order = CanvasOrder;
        var view = canvas.Object.Add<PreloaderView>();
        view.Canvas = canvas;
        AddPicture(b, canvas);
        AddProgress(b, canvas, view);
        AddButtons(b, canvas, view);
        AddVersions(b, canvas, view);
        view.Fade = b.New<Image>("Fade", canvas.Transform).Filling();
        view.Fade.Color = Color.Clear;
        view.Fade.Object.SetActive(false);

        var popups = b.New<Canvas>(SceneNames.MainCanvas);
        b.New<RectTransform>(SceneNames.PopupContainer, popups.Transform).Filling();

        view.Remark = b.Tooltip(b.Group(popups, "Remarks").Sized(0, 0).At(Align.LowerCenter, 0, 190));
        b.Container.BindSelf<TooltipComponent>().AsInstance(view.Remark); // this and the next for the settings
        b.Container.BindSelf<GemButtonManager>().AsObject().Single();
        b.Container.BindSelf<PreloaderView>().AsInstance(view);
        b.Container.BindSelf<TitlePlayer>().AsComponent().Single();
        b.Container.BindSelf<IslandEntrance>().AsObject().Single();
        b.Container.BindSelf<LoadingReport>().AsObject().Single();
        b.Container.BindSelf<ConnectionRequiredStop>().AsObject().Single();
        b.Container.BindSelf<DamagedGameStop>().AsObject().Single();
        var loader = b.New<PreloaderSceneLoader>(nameof(PreloaderSceneLoader));
        b.Container.BindSelf<PreloaderSceneLoader>().AsInstance(loader);
        loader.Object.Add<PreloaderBackButtonListener>();
        loader.Object.Add<PlayKeys>();
        loader.Object.Add<TitleSounds>();
    }

    private static void AddPicture(Builder b, Canvas canvas)
    {
        var still = b.New<Canvas>("Backdrop", canvas.Transform).Filling();
        still.IsBackdrop = true; // or the processor would draw it again with every step of the bar
        var picture = b.Picture(still, Assets.Resource<Sprite>(KeyArt), 1080).Named("Picture").At(Align.MiddleCenter);
        var fitter = picture.Object.Add<BackgroundFitterUI>();
        (fitter.CanvasRectTransform, fitter.ImageRectTransform) = (canvas.RectTransform, picture.RectTransform);
        b.Picture(still, Pictures.Ui("logo"), 440).Named("Logo").At(Align.UpperCenter, 2, -6);
    }

    private static void AddProgress(Builder b, Canvas canvas, PreloaderView view)
    {
        view.loadingSlider = b.Bar(canvas, 792, 44);
        view.loadingSlider.Track.At(Align.LowerCenter, 0, 68);
        view.LoadingText = b.Text(canvas, TextStyle.Counter.Sized(24), "preloader.ui.loading", 792, 32).At(Align.LowerCenter, 0, 114);
        view.LoadingText.Object.SetActive(false); // the bar says enough, unless something is fetched

        var tip = b.Text(canvas, TextStyle.Counter, "", 1400, 44).At(Align.LowerCenter, 0, 16);
        tip.Object.Add<PreloaderTip>().LabelUI = tip;
        view.TipText = tip.Object;
    }

    private static void AddButtons(Builder b, Canvas canvas, PreloaderView view)
    {
        var all = b.Group(canvas, "Buttons").Filling();
        view.ButtonsParent = all.Object;
        view.Buttons = all.Object.Add<CanvasGroup>();
        var corner = all.Object.Add<TitleCorner>();
        corner.SettingsButton = b.RoundButton<VelButton>(all, "settings", 92).CenteredAt(Align.UpperRight, -72, -72)
            .Named("TitleSettingsButton");
        Pictures.Icon("settings").ReadAhead();
        corner.QuitButton = b.Button<VelButton>(all, ButtonColor.Wood, "ui.popup.confirmation.quit.button.accept", 150, 68)
            .At(Align.LowerRight, -16, 20).Named("TitleQuitButton");

        var buttons = b.Group(all, "Ways").Sized(1000, 116).At(Align.LowerCenter, 0, 14); // below the heroes' boots
        view.PlayButton = b.Button<VelButton>(buttons, ButtonColor.Green, "preloader.ui.play", 360, 116).At(Align.MiddleCenter)
            .Named("PlayButton");
        view.SaveProgressButton = b.Button<VelButton>(buttons, ButtonColor.Blue, SavedGames, 280).At(Align.MiddleRight)
            .Named("SaveProgressButton");
        view.PlayerButton = b.Button<VelButton>(buttons, ButtonColor.Blue, 250).At(Align.MiddleRight, 22, 0).Named("PlayerButton");
        view.PlayerButton.Face().Label.AsName();
        view.PlayerButton.Face().Content.Filling(new Insets(32, 4, 18, 14)); // beside the face
        view.PlayerFace = b.PlainFace(view.PlayerButton, 92);
        view.PlayerFace.Transform.Parent!.Rect().CenteredAt(Align.MiddleLeft, -24, 3);
    }

    private static void AddVersions(Builder b, Canvas canvas, PreloaderView view)
    {
        var style = TextStyle.Counter.Sized(18);
        view.AppVersion = b.Label(canvas, style.Aligned(Align.MiddleLeft), "", 200, 26).At(Align.LowerLeft, 16, 8);
        view.contentVersion = b.Label(canvas, style.Aligned(Align.MiddleLeft), "", 200, 26).At(Align.LowerLeft, 16, 32);
        view.wispId = b.Label(canvas, style.Aligned(Align.MiddleRight), "", 500, 26).At(Align.LowerRight, -16, 8);
    }
}
