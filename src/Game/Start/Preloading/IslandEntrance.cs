using System.Collections;
using BrindleCove.Framework.Ui.Kit.Showing;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;

namespace BrindleCove.Game.Start.Preloading;

/// <summary>
/// The way from the loading screen to the island that stands behind it: gets ready what is seen first, and fades from one to the other.
/// </summary>
public sealed class IslandEntrance
{
    [Inject] private readonly GameParts _parts = null!;
    [Inject] private readonly PreloaderView _view = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    /// <summary>Until the player enters, nothing of the island is drawn.</summary>
    public static void Hide() => RootOfMainScene(SceneNames.CameraRoot).SetActive(false);

    /// <summary>In the background, while the player looks at the button: first things shouldn't make the island jerk.</summary>
    public IEnumerator Prepare()
    {
        if (!App.IsSeen) yield break;
        yield return null; // the button is there first
        LookAtIsland();
        Assets.LoadAll<Sound>(SoundManager.SoundBundleName, _ => { });
        yield return Rehearsal.Run(
            _view.Canvas,
            (b, stage) => b.ConfettiShower(stage).PlaysOnEnable = true,
            (b, stage) =>
            {
                foreach (var feature in _parts.Installers<FeatureInstaller>()) feature.Rehearse(b, stage);
            });
    }

    /// <summary>Whoever has to wait for the island looks at the picture of the cove, not into the dark.</summary>
    public IEnumerator Enter(float fadeSeconds)
    {
        _view.MakeWay(true);
        _popupManager.UpdatePopupCanvas(isForce: true); // what opens by itself now mustn't end with the loading screen
        yield return PicturesInView.Wait(LookAtIsland);
        _view.Fade.ColorTo(Color.Black, fadeSeconds).OnComplete(() => Change(fadeSeconds));
    }

    /// <summary>What the camera sees is read from now on. The graphics card keeps memory for a picture of this size anyway.</summary>
    private static void LookAtIsland()
    {
        var size = CameraFreezer.PictureSize;
        RootOfMainScene(SceneNames.CameraRoot).GetBelow<Camera>(inactive: true)!.LookAhead(size.X, size.Y);
    }

    // The black picture goes along into the main scene, since the loading screen ends with everything in it.
    private void Change(float fadeSeconds)
    {
        RootOfMainScene(SceneNames.CameraRoot).SetActive(true);
        // The bus of the loading screen ends with it, and then nobody would hear that the fade is over.
        var (fade, signals) = (_view.Fade, Contexts.Of(SceneNames.Main).Resolve<SignalBus>());
        fade.Transform.SetParent(RootOfMainScene(SceneNames.MainCanvas).Transform, keepWorld: false);
        fade.Filling();
        _view.Canvas.Object.SetActive(false);
        fade.StartRoutine(Reveal(fade, fadeSeconds, signals, _popupManager));
    }

    private static IEnumerator Reveal(Image fade, float seconds, SignalBus signals, PopupManager popupManager)
    {
        // Before the game hears that the player has come: what begins at that would wait for this window.
        yield return RehearsalPopup.Run(popupManager);
        yield return Scenes.Unload(SceneNames.Preloader);

        // Nobody sees a pause behind black.
        if (!PicturesInView.AreThere) yield return PicturesInView.Wait();
        App.CollectGarbage();
        fade.ColorTo(Color.Black.WithAlpha(0), seconds).OnComplete(() =>
        {
            signals.Fire<LoadingSceneAnimationFinishedSignal>();
            fade.Object.SetActive(false);
        });
    }

    private static SceneObject RootOfMainScene(string name) => Scenes.Active.Roots.First(root => root.Name == name);
}
