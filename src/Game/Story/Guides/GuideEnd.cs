/*
 * Looks four times a second whether the purpose of the guide is met, and then ends the guide, lets
 * go of the chosen goods and the price bubble, and tells listeners by signal.
 */
using System.Collections;
using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Story.Guides;

/// <summary>Leaves the player alone as soon as they have what they were led for.</summary>
public sealed class GuideEnd : Component
{
    private const float SecondsBetweenLooks = 0.25f;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly GuidePurpose _purpose = null!;
    [Inject] private readonly IBasicMapItemInteractionHandler _priceBubbles = null!;

    protected override void OnEnable() => StartRoutine(Watch());

    private IEnumerator Watch()
    {
        while (true)
        {
            yield return Wait.Seconds(SecondsBetweenLooks);
            if (!_purpose.IsMet) continue;
            _purpose.Forget();
            // A reset fires its signal even with nothing active, hence the check; it keeps the
            // chosen goods, hence the next call.
            if (_guideManager.IsAnyGuideActive()) _guideManager.ResetGuide();
            _guideManager.ClearPreSelectResourceItem();
            _priceBubbles.LetGo();
            _signalBus.Fire<GuidePurposeMetSignal>();
        }
    }
}
