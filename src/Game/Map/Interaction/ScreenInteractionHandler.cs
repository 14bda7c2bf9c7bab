using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Map.Interaction;

/// <summary>Tells of every touch of the screen, wherever it lands, so that things can close when the player looks elsewhere.</summary>
public sealed class ScreenInteractionHandler : IInitializable, IScreenInteractionHandler
{
    private const string WaitMainScene = "WaitMainScene";

    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IHudController _hudController = null!;

    private bool _discardInteraction;
    private Vector2 _lastTouchPos;

    /// <summary>While it holds a name, only the signals come that tell of any touch.</summary>
    public StringLockBin LockBin { get; } = new();

    public void Initialize()
    {
        LockBin.Add(WaitMainScene);
        _signalBus.Subscribe<MainSceneVisibleSignal>(OnMainSceneVisible);
    }

    /// <summary>For whoever has used this touch: nobody else needs to hear how it ends.</summary>
    public void DiscardInteraction() => _discardInteraction = true;

    public void ProcessTouch()
    {
        if (_inputWrapper.IsTouchBegan()) _discardInteraction = false; // a window may carry out a click when the finger has long gone
        var position = _inputWrapper.GetTouchPosition();
        _signalBus.Fire(new AnyScreenInteractionStartedSignal(position));
        if (!LockBin.IsLocked()) _lastTouchPos = position;
    }

    public void ProcessTouchEnd()
    {
        _signalBus.Fire(new AnyScreenInteractionSignal(_lastTouchPos));
        if (LockBin.IsLocked()) return;
        if (_discardInteraction)
        {
            _discardInteraction = false;
            return;
        }

        var isOverUI = _inputWrapper.IsPointerOverUI();
        _signalBus.Fire(new ScreenInteractionSignal(isOverUI, _lastTouchPos));
        if (isOverUI && _inputWrapper.GetCurrentSelectedUIObject() is { } selected && _hudController.IsHudElement(selected))
            _signalBus.Fire<HudTouchUpSignal>();
    }

    private void OnMainSceneVisible() => LockBin.Remove(WaitMainScene);
}
