using System.Collections;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Shop.Offers.Chain;

/// <summary>Brings what a player has left on the gangway, as soon as they can see it.</summary>
public sealed class ChainOfferCompensationGiver : Service
{
    [Inject] private readonly ChainOfferManager _chainOfferManager = null!;
    [Inject] private readonly RewardGiver _rewardGiver = null!;
    [Inject] private readonly ILoadingScreen _loadingScreen = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [_chainOfferManager];

    public void CheckCompensation()
    {
        if (!_loadingScreen.IsLoadingComplete() || !IsReady()) return;
        if (!_chainOfferManager.IsRemoteActive() || !_chainOfferManager.CheckCompensation()) return;
        var rewards = _chainOfferManager.GetRemainingRewardsUntilNextPaid();
        _rewardGiver.Give(rewards, VelLogConstants.CHAIN_OFFER_COMPENSATION, "chain.offer.compensation.reward.popup.title",
            comesUnasked: true);
        _chainOfferManager.CheckChainOffer(); // the next run has waited for this
    }

    protected override void OnCreate() => Listen<MainSceneVisibleSignal>(CheckCompensation);

    protected override IEnumerator InitializeManager()
    {
        Listen<ChainOfferFinishSignal>(CheckCompensation);
        Listen<ChainOfferPrimaryStageChangedSignal>(CheckCompensation); // paid for after the end
        Listen<ChainOfferDataRefreshSignal>(CheckCompensation); // the catalogue may come later than the player
        SetManagerReady();
        CheckCompensation();
        yield break;
    }
}
