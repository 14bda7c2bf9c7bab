using System.Collections;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Shop.Offers.Chain;

/// <summary>Brings what a player has left on the gangway, as soon as they can see it.</summary>
public sealed class ChainOfferCompensationGiver : Service
{
    [Inject] private readonly ChainOfferManager _chainOfferManager = null!;
    [Inject] private readonly RewardGiver _rewardGiver = null!;

    private bool _isPlayerHere;

    public override IReadOnlyList<IService?> GetDependencies() => [_chainOfferManager];

    public void CheckCompensation()
    {
        if (!_isPlayerHere || !IsReady() || !_chainOfferManager.IsRemoteActive() || !_chainOfferManager.CheckCompensation()) return;
        var rewards = _chainOfferManager.GetRemainingRewardsUntilNextPaid();
        _rewardGiver.Give(rewards, VelLogConstants.CHAIN_OFFER_COMPENSATION, "chain.offer.compensation.reward.popup.title",
            comesUnasked: true);
        _chainOfferManager.CheckChainOffer(); // the next run has waited for this
    }

    protected override void OnCreate() => Listen<MainSceneVisibleSignal>(() =>
    {
        _isPlayerHere = true;
        CheckCompensation();
    });

    protected override IEnumerator InitializeManager()
    {
        Listen<ChainOfferFinishSignal>(CheckCompensation);
        Listen<ChainOfferPrimaryStageChangedSignal>(CheckCompensation); // paid for after the end
        SetManagerReady();
        CheckCompensation();
        yield break;
    }
}
