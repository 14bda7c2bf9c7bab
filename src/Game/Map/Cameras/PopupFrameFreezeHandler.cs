/*
 * Takes a freezer lock when a popup that can freeze the camera begins to show, and gives it back
 * after that popup begins to hide. Popup signals count only once the main scene has become
 * visible. The name of the popup's object is the lock name both times, so it must not change in
 * between.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;

namespace BrindleCove.Game.Map.Cameras;

/// <summary>Freezes the map behind the windows that allow it.</summary>
public sealed class PopupFrameFreezeHandler : IInitializable
{
    /// <summary>
    /// In seconds: a state of 2 fades in 1.5, one of 0.4 keeps its 0.4.
    /// </summary>
    private const float MAX_FADE_DURATION = 1.5f;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly CameraFreezer _freezer = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    public void Initialize() => _signalBus.Subscribe<MainSceneVisibleSignal>(OnMainSceneVisible);

    private void OnMainSceneVisible()
    {
        // A second such signal would otherwise subscribe to the popups again.
        _signalBus.TryUnsubscribe<MainSceneVisibleSignal>(OnMainSceneVisible);
        _signalBus.Subscribe<PopupShowStartedSignal>(OnPopupShowStarted);
        _signalBus.Subscribe<PopupHideStartedSignal>(OnPopupHideStarted);
    }

    private void OnPopupShowStarted(PopupShowStartedSignal signal)
    {
        if (signal.Popup is BrcBasePopup { CanFreezeCamera: true } popup)
            _freezer.AddLock(popup.Object.Name, Math.Min(signal.StateLength, MAX_FADE_DURATION), forceDuration: false).Forget();
    }

    private void OnPopupHideStarted(PopupHideStartedSignal signal)
    {
        if (signal.Popup is BrcBasePopup { CanFreezeCamera: true } popup)
            Routine.Start(Unfreeze(popup.Object.Name, Math.Min(signal.StateLength, MAX_FADE_DURATION)));
    }

    /// <summary>The picture stays for a window that follows, or the island would flash up between them.</summary>
    private IEnumerator Unfreeze(string popup, float seconds)
    {
        while (_popupManager.IsNextDue) yield return null;
        // The popup may be open again after the wait; its lock then stays until a later hide.
        if (!_popupManager.IsOpen(popup)) _freezer.RemoveLock(popup, seconds).Forget();
    }
}
