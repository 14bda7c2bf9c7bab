using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items.Behaviours;

namespace BrindleCove.Game.Map.Interaction.Colliders;

/// <summary>Part of a building that is clicked by itself. A touch of a window over it is no click.</summary>
public sealed class ClickableBoxCollider : Component, IPointerDown, IPointerUp, IDrag
{
    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly MapTouch _mapTouch = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    private Action? _clickCallback;
    private Func<bool>? _isReady;
    private bool _hearsLateClicks;

    /// <inheritdoc cref="MapItemBehaviour.IsReadyForPlayer"/>
    public bool IsReadyForPlayer => _isReady?.Invoke() == true;

    /// <param name="clickCallback">What a click does.</param>
    /// <param name="isReady">See <see cref="IsReadyForPlayer"/>.</param>
    /// <param name="hearsLateClicks">Also those that the <see cref="SettlingMap"/> keeps from everything else.</param>
    public void Init(Action clickCallback, Func<bool>? isReady = null, bool hearsLateClicks = false) =>
        (_clickCallback, _isReady, _hearsLateClicks) = (clickCallback, isReady, hearsLateClicks);

    /// <summary>Whatever lies over it: a window that leaves may hand a click on.</summary>
    public void Click() => _clickCallback?.Invoke();

    /// <summary>Or the building on which it hangs would take the press.</summary>
    public void OnPointerDown(PointerEvent e) { }

    public void OnPointerUp(PointerEvent e)
    {
        if (_mapTouch.IsClick(_hearsLateClicks) && !_inputWrapper.IsPointerOverUI() && !_popupManager.IsAnyPopupOpen()) Click();
    }

    /// <summary>Or the building would take the press away once the finger moves, which looks like a click.</summary>
    public void OnDrag(PointerEvent e) { }
}
