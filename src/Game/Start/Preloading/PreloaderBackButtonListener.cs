using BrindleCove.Framework.Ui.Notices;

namespace BrindleCove.Game.Start.Preloading;

/// <summary>While "Play" can be pressed, Escape closes a window or leads out of the game. Before and after, it does nothing.</summary>
public sealed class PreloaderBackButtonListener : Component
{
    [Inject] private readonly PreloaderSceneLoader _preloaderSceneLoader = null!;
    [Inject] private readonly BackButtonHelper _backButtonHelper = null!;

    protected override void OnUpdate()
    {
        if (!Input.KeyDown(Key.Escape)) return;
        if (_preloaderSceneLoader.IsLoadingComplete() && !_preloaderSceneLoader.IsPlayButtonClicked())
            _backButtonHelper.OnBackButtonClick();
    }
}
