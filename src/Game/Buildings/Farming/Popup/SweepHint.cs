using System.Collections;
using BrindleCove.Game.Common.Tutorial;

namespace BrindleCove.Game.Buildings.Farming.Popup;

/// <summary>
/// Whoever opens an empty bed and then does nothing may not know that seeds are led over the beds: a hand shows it, until they have once
/// harvested, sown, or taken up basket or seeds since the game began. The basket needs no hint: a click on a ripe bed is enough.
/// </summary>
public sealed class SweepHint : IInitializable
{
    private const float SecondsToWonder = 10;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly ITutorialHand _hand = null!;

    private bool _isKnown;
    private bool _isShown;

    public void Initialize()
    {
        _signalBus.Subscribe<FarmCollectDragStartedSignal>(Learn);
        _signalBus.Subscribe<FarmRecipeDragStartedSignal>(Learn);
        _signalBus.Subscribe<FarmClaimedSignal>(Learn);
        _signalBus.Subscribe<FarmStartedSignal>(Learn);
        _signalBus.Subscribe<FarmPopupClosedSignal>(Hide);
    }

    /// <summary>A bed has been opened.</summary>
    public void Watch(FarmPopup window)
    {
        if (!_isKnown && !_tutorialManager.IsAnyTutorialActive()) window.StartRoutine(ShowTo(window));
    }

    private IEnumerator ShowTo(FarmPopup window)
    {
        yield return Wait.Seconds(SecondsToWonder);
        if (_isKnown || window.IsClosing || window.Seeds is not { CanBeUsed: true } seeds) yield break;
        _isShown = true;
        _hand.ShowSweep(seeds, window.FindBeds(FarmState.Empty));
    }

    private void Learn()
    {
        _isKnown = true;
        Hide();
    }

    private void Hide()
    {
        if (_isShown) _hand.AnimateHide();
        _isShown = false;
    }
}
