/*
 * Sorts popups, as they start to show, into expected and unexpected ones. A caller sets
 * ExpectedPopupType before it opens a window; a popup of that type becomes the active one, to be
 * worked in until its hide signal clears it. Any other goes to HandleUnexpected, which fires
 * AutoPlayHinderedSignal, gets rid of the popup and fires AutoPlayUnhinderedSignal. Popups are
 * noticed only while subscribed, so TryHandleOpenPopup looks for one that was there before.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Routines;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Live.Boards.Popup;
using BrindleCove.Game.Shop.Offers.Present;

namespace BrindleCove.Tools.Bot.Remarks;

/// <summary>Knows the windows that the machine player opens itself, and gets all others out of its way.</summary>
public sealed class AutoPlayPopupHandler
{
    [Inject] private readonly RoutineManager _routineManager = null!;
    [Inject] private readonly AutoPlayToolTipHandler _toolTipHandler = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    private Routine? _handlePopupRoutine;

    /// <summary>The one it works in.</summary>
    public BasePopup? ActiveAutoPlayRelatedPopup { get; private set; }

    /// <summary>The kind that it is about to open. It may also be of a class derived from it.</summary>
    public Type? ExpectedPopupType { get; private set; }

    public void Subscribe()
    {
        _signalBus.Subscribe<PopupShowStartedSignal>(OnPopupShowed);
        _signalBus.Subscribe<PopupHideEndedSignal>(OnPopupHided);
    }

    /// <summary>One may have opened while nobody listened.</summary>
    /// <returns>True: there is one, and the player begins again when it is gone.</returns>
    public bool TryHandleOpenPopup()
    {
        // A popup that is already closing counts as none.
        if (_popupManager.CurrentPopup.Alive() is not { IsClosing: false } popup) return false;
        OnPopupShowed(new PopupShowStartedSignal(popup, 0));
        return true;
    }

    public void Unsubscribe()
    {
        _signalBus.TryUnsubscribe<PopupShowStartedSignal>(OnPopupShowed);
        _signalBus.TryUnsubscribe<PopupHideEndedSignal>(OnPopupHided);
    }

    /// <summary>
    /// Holds a single type, so a second call replaces the first.
    /// </summary>
    public void SetExpectedPopupType(Type type) => ExpectedPopupType = type;

    public T? ShowPopup<T>(BasePopupData popupData) where T : BasePopup
    {
        // Must come before Show: if the show signal fires inside that call, the handler's own
        // window would else be taken for an unexpected one.
        SetExpectedPopupType(typeof(T));
        return _popupManager.Show(popupData) as T;
    }

    /// <summary>
    /// A closing popup still counts here until its hide has ended, unlike in the check by type
    /// below.
    /// </summary>
    public bool IsRelatedPopupActive() => ActiveAutoPlayRelatedPopup != null;

    /// <summary>It works in one of that kind, which isn't about to go.</summary>
    public bool IsRelatedPopupPopupTypeOf(Type type) =>
        ActiveAutoPlayRelatedPopup is { IsClosing: false } popup && type.IsInstanceOfType(popup);

    public void HideActiveAutoPlayPopup()
    {
        if (ActiveAutoPlayRelatedPopup.Alive() is { IsClosing: false } popup) _popupManager.Hide(popup);
    }

    /// <summary>Until it is gone.</summary>
    public IEnumerator HideActiveAutoPlayPopupRoutine()
    {
        // Does nothing if the popup is closing already; the wait then lasts until OnPopupHided or
        // Reset clears the property.
        HideActiveAutoPlayPopup();
        while (IsRelatedPopupActive()) yield return null;
    }

    public void Reset()
    {
        // Only forgets: an open window stays open, and a handling stopped here sends no unhindered
        // signal.
        _handlePopupRoutine?.Stop();
        (_handlePopupRoutine, ActiveAutoPlayRelatedPopup, ExpectedPopupType) = (null, null, null);
    }

    private void OnPopupShowed(PopupShowStartedSignal signal)
    {
        // With no type expected, the comparison is null and the popup counts as unexpected. One
        // match uses the expectation up, so a second window of the same type needs it set again.
        if (ExpectedPopupType?.IsInstanceOfType(signal.Popup) == true)
        {
            (ActiveAutoPlayRelatedPopup, ExpectedPopupType) = (signal.Popup, null);
            return;
        }

        // If a second unexpected popup comes during the handling of the first, the first routine
        // stops without its unhindered signal, and the one from the second ends the hindrance.
        _handlePopupRoutine?.Stop();
        _handlePopupRoutine = _routineManager.StartRoutine(HandleUnexpected(signal.Popup));
    }

    private void OnPopupHided(PopupHideEndedSignal signal)
    {
        // Other popups leave both values alone. The active one also takes away a type that was set
        // before its hide ended.
        if (signal.Popup == ActiveAutoPlayRelatedPopup) (ActiveAutoPlayRelatedPopup, ExpectedPopupType) = (null, null);
    }

    private IEnumerator HandleUnexpected(BasePopup popup)
    {
        _signalBus.Fire<AutoPlayHinderedSignal>();
        _toolTipHandler.Animate(AutoPlayToolTipReason.UnexpectedPopupShown, popup.GetType().Name + " Popup is handled by AutoPlay.", 1);
        yield return Wait.Seconds(1);
        // During the wait the popup may have gone by itself, and then no button is pressed.
        if (popup.IsAlive() && !popup.IsClosing) Finish(popup);
        yield return Wait.Seconds(0.5f);
        // Cleared before the signal, so a listener that calls Reset doesn't stop the routine that
        // is just firing.
        _handlePopupRoutine = null;
        _signalBus.Fire(new AutoPlayUnhinderedSignal(popup.GetType().Name));
    }

    private void Finish(BasePopup popup)
    {
        // Popups with a case are left through a button of their own, and the rest are hidden by
        // the manager. A class that needs more than hiding must get its case here.
        switch (popup)
        {
            case AnimatedRewardPopup gift:
                gift.ClaimButton.Clicked.Invoke();
                break;
            case RewardPopup gift:
                gift.ClaimButton.Clicked.Invoke();
                break;
            case PopOfferPopup present:
                present.BuyButton.Clicked.Invoke();
                break;
            case LeaderboardEntryInfoPopup invitation:
                invitation.Frame().CloseButton.Clicked.Invoke();
                break;
            case LastGoodbyePopup question:
                question.LeaveButton.Clicked.Invoke(); // else the question comes back with each try at the last errand
                break;
            default:
                _popupManager.Hide(popup);
                break;
        }
    }
}
