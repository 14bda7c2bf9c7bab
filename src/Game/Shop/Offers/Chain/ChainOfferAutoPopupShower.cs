using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Shop.Offers.Chain.Popup;

namespace BrindleCove.Game.Shop.Offers.Chain;

/// <summary>Introduces the gangway while a present lies on its first step: what has a price waits until it is looked for.</summary>
public sealed class ChainOfferAutoPopupShower : Service
{
    /// <summary>Nobody is greeted by more than two windows. It has a button, too, and comes with the next occasion.</summary>
    private const int MostBefore = 1;

    [Inject] private readonly ChainOfferManager _chainOfferManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly Introductions _introductions = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;
    [Inject] private readonly ILoadingScreen _loadingScreen = null!;

    private bool _shouldShowPopup = true;

    public override IReadOnlyList<IService?> GetDependencies() => [_chainOfferManager, _levelManager, _popupManager];

    public bool CanShowPopup() => _gemOffers.AreOn && _loadingScreen.IsLoadingComplete() && _shouldShowPopup && IsReady()
        && _chainOfferManager.IsActive(_levelManager.GetLevel()) && _chainOfferManager.GetRemainingOfferCountUntilNextPaid() > 0;

    public void CheckShowPopup()
    {
        if (!CanShowPopup() || _popupManager.GetPopupCount() > MostBefore) return;
        _shouldShowPopup = false;
        _introductions.Queue(new PopupData(nameof(ChainOfferPopup)));
    }

    protected override void OnCreate() => Listen<MainSceneVisibleSignal>(CheckShowPopup);

    protected override IEnumerator InitializeManager()
    {
        Listen<ChainOfferStartSignal>(() =>
        {
            _shouldShowPopup = true;
            CheckShowPopup();
        });
        Listen<ChainOfferFinishSignal>(_popupManager.RemoveAllPopupTypeFromQueue<ChainOfferPopup>); // nobody rested in time
        Listen<GemOffersSwitchedSignal>(OnOffersSwitched);
        Listen<ExpeditionVisibleSignal>(CheckShowPopup);
        Listen<RestorationStageCompletedSignal>(CheckShowPopup);
        Listen<SailUpgradeStageCompleteSignal>(CheckShowPopup);
        SetManagerReady();
        CheckShowPopup();
        yield break;
    }

    /// <summary>It may have waited long for a moment of rest. Whoever wants no offers by then isn't shown any.</summary>
    private void OnOffersSwitched()
    {
        if (_gemOffers.AreOn || !_popupManager.IsInQueue<ChainOfferPopup>()) return;
        _popupManager.RemoveAllPopupTypeFromQueue<ChainOfferPopup>();
        _shouldShowPopup = true;
    }
}
