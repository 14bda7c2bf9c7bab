using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Map.Interaction;

/// <summary>
/// Many bubbles and buttons over the map are gone as soon as they are clicked. Whoever clicks there twice out of habit means nothing that
/// lies behind them.
/// </summary>
public sealed class VanishedBubble : IInitializable
{
    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    private readonly SecondClick _secondClick = new();

    /// <summary>The finger on the map is still there for what hung over it.</summary>
    public bool IsMeant => _secondClick.IsDueAt(_inputWrapper.GetTouchPosition());

    public void Initialize() => _signalBus.Subscribe<AnyScreenInteractionSignal>(() =>
    {
        // What comes again when a window has left is no second click
        if (!_inputWrapper.IsPointerOverUI() || _popupManager.IsClickBehindDue) return;
        _secondClick.AwaitAt(_inputWrapper.GetTouchPosition());
    });
}
