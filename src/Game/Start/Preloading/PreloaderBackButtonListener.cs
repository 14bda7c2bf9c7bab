using BrindleCove.Framework.Ui.Notices;

namespace BrindleCove.Game.Start.Preloading;

/// <summary>Escape leads out of the game once it is loaded, and nowhere before.</summary>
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
