using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Start.Preloading;

/// <summary>Enter and Space press "Play" as soon as it is there.</summary>
public sealed class PlayKeys : Component
{
    [Inject] private readonly PreloaderView _view = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    protected override void OnUpdate()
    {
        if ((!Input.KeyDown(Key.Enter) && !Input.KeyDown(Key.Space)) || _popupManager.IsAnyPopupOpen() || PopupManager.IsCovered) return;
        if (_view.PlayButton.Object.ActiveInHierarchy) _view.PlayButton.OnSubmit();
    }
}
