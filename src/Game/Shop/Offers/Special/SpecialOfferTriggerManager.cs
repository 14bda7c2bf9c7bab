/*
 * Picks the moments at which SpecialOfferManager is asked for an offer, while the manager decides
 * whether one comes and whether its window opens.
 */
using System.Collections;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Shop.Offers.Special;

/// <summary>The moments at which a new offer may come.</summary>
public sealed class SpecialOfferTriggerManager : Service
{
    [Inject] private readonly SpecialOfferManager _specialOfferManager = null!;
    [Inject] private readonly ILoadingScreen _loadingScreen = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [_specialOfferManager];

    protected override void OnCreate() => Listen<MainSceneVisibleSignal>(() =>
    {
        // If the scene appears too early, InitializeManager makes up for it once the offers are
        // ready.
        if (IsReady()) Welcome();
    });

    protected override IEnumerator InitializeManager()
    {
        Listen<LevelChangedSignal>(AskForOffer);
        Listen<StoryQuestFinishedSignal>(AskForOffer);
        Listen<EventQuestFinishedSignal>(AskForOffer);
        // The manager ends the old offer before it fires this signal, so that one no longer blocks
        // a new one.
        Listen<SpecialOfferTimerEndSignal>(AskForOffer);
        SetManagerReady();
        if (_loadingScreen.IsLoadingComplete()) Welcome(); // the offers took longer than the island
        yield break;
    }

    private void Welcome()
    {
        // Requested first, so that a new offer is already active when all active ones are shown.
        _specialOfferManager.RequestNewSpecialOffer();
        _specialOfferManager.TryShowAllActiveOffer();
    }

    private void AskForOffer()
    {
        if (_specialOfferManager.RequestNewSpecialOffer() is { } offer) _specialOfferManager.TryShowSpecialOffer(offer);
    }
}
