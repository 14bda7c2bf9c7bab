using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Live.Season;

public enum GoldPassEventRewardState
{
    Locked = 0,
    Unlocked = 1,
    Claimed = 2,
}

/// <summary>The gifts of the season: which ones can be taken, and taking them. Each is given once.</summary>
public sealed class GoldPassGifts
{
    /// <summary>Over what was left of a season.</summary>
    public const string LeftTitle = "ui.popup.goldpass.rewardpopup.autoclaim.header";

    [Inject] private readonly SeasonBook _book = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    public GoldPassEventRewardState GetRewardState(Stage stage, bool isGoldPassGift) =>
        IsGiftClaimed(stage.Order, isGoldPassGift) ? GoldPassEventRewardState.Claimed
        : IsUnlocked(stage, isGoldPassGift) ? GoldPassEventRewardState.Unlocked
        : GoldPassEventRewardState.Locked;

    public bool IsGiftClaimed(int stageOrder, bool isGiftGoldPass) => _book.Progress.IsClaimed(stageOrder, isGiftGoldPass);

    /// <summary>It has been reached, and those of the pass are only for whoever has it.</summary>
    public bool IsUnlocked(Stage stage, bool isGiftGoldPass) =>
        _book.Stage >= stage.Order && (!isGiftGoldPass || _book.Progress.IsGoldPassActivated);

    public bool CanClaimGift(Stage stage, bool isGiftGoldPass) =>
        stage.GetGift(isGiftGoldPass).RewardsCount > 0 && GetRewardState(stage, isGiftGoldPass) == GoldPassEventRewardState.Unlocked;

    public bool CanClaimAnyFreeReward() => StagesOfRunningSeason.Exists(stage => CanClaimGift(stage, false));
    public bool CanClaimAnyReward() => StagesOfRunningSeason.Exists(stage => CanClaimGift(stage, false) || CanClaimGift(stage, true));

    /// <summary>The gift flies to its counter. False: it can't be taken.</summary>
    /// <param name="stage">Whose gift.</param>
    /// <param name="isGiftGoldPass">That of the pass.</param>
    /// <param name="screenPosition">Where it lies.</param>
    public bool TryClaimGift(Stage stage, bool isGiftGoldPass, Vector3 screenPosition)
    {
        if (!_book.IsActive || !CanClaimGift(stage, isGiftGoldPass)) return false;
        var claimReasonId = isGiftGoldPass ? LogConstants.GOLD_PASS_PREMIUM_REWARD_CLAIM : LogConstants.GOLD_PASS_FREE_REWARD_CLAIM;
        _flyingRewards.Fly(Promise(stage, isGiftGoldPass, claimReasonId), screenPosition);
        NoteClaimed(stage, isGiftGoldPass, claimReasonId);
        return true;
    }

    /// <summary>As <see cref="TryClaimGift"/>, for the large one at the end: its chest comes to the middle and opens.</summary>
    /// <param name="stage">The last one.</param>
    /// <param name="chest">Where the chest stands.</param>
    /// <param name="onComplete">The player has taken what was in it.</param>
    public bool ClaimGiftAnimated(Stage stage, Image chest, Action onComplete)
    {
        if (!_book.IsActive || !CanClaimGift(stage, true)) return false;
        var rewards = Promise(stage, true, LogConstants.GOLD_PASS_GRANDREWARD_CLAIM);
        NoteClaimed(stage, true, LogConstants.GOLD_PASS_GRANDREWARD_CLAIM);
        StartGrandPrizeSequence(rewards, chest, onComplete);
        return true;
    }

    /// <summary>Promises everything that was reached and not taken. Whoever asks shows it and keeps the promises.</summary>
    /// <returns>Each kind of thing once.</returns>
    public IReadOnlyList<PromisedReward> ClaimAllGiftsAfterEventFinish(GoldPassEventData season)
    {
        var left = ExchangeDataCombiner.GetCombinedListForSameExchanges(
            from stage in season.Stages
            from isGiftGoldPass in (bool[])[false, true]
            where CanClaimGift(stage, isGiftGoldPass)
            from reward in stage.GetGift(isGiftGoldPass).ExchangeRewards
            select reward);
        return _exchangeManagerWrapper.Commit(left, LogConstants.GOLD_PASS_AUTO_CLAIM, season.Id, _book.GetLogExtra(), LeftTitle);
    }

    /// <summary>Whatever was reached in that season has been paid.</summary>
    public void NoteAllClaimed(GoldPassEventData season)
    {
        foreach (var stage in season.Stages)
            foreach (var isGiftGoldPass in (bool[])[false, true])
                if (IsUnlocked(stage, isGiftGoldPass)) _book.Progress.AddToClaimedGifts(stage.Order, isGiftGoldPass);
    }

    private void StartGrandPrizeSequence(IReadOnlyList<PromisedReward> rewards, Image chest, Action onComplete) =>
        _popupManager.Show(new AnimatedRewardPopupData
        {
            TranslationKey = "animated.reward.goldpass.title",
            Promises = rewards,
            Chest = chest,
            OnRewardsClaimed = onComplete,
        });

    private List<Stage> StagesOfRunningSeason => _book.IsActive ? _book.Season!.Stages : [];

    private IReadOnlyList<PromisedReward> Promise(Stage stage, bool isGiftGoldPass, int claimReasonId) =>
        _exchangeManagerWrapper.HandleConditionalExchange(
            stage.GetGift(isGiftGoldPass).ExchangeRewards.CloneExchangeList(), claimReasonId, stage.Order, extra: _book.GetLogExtra());

    private void NoteClaimed(Stage stage, bool isGiftGoldPass, int claimReasonId)
    {
        var gift = stage.GetGift(isGiftGoldPass);
        foreach (var buff in gift.BuffRewards)
        {
            _buffManager.AddBuff(buff);
            _book.LogAction(LogConstants.GOLD_PASS_BUFF_ACTIVATE, _book.Stage);
        }

        var model = _book.Progress;
        model.AddToClaimedGifts(stage.Order, isGiftGoldPass);
        if (model.IsGoldPassActivated && _book.IsWholeWayDone && !CanClaimAnyReward()) model.Status |= EventStatus.AllGiftsClaimed;
        _book.Save();
        _book.LogAction(claimReasonId, stage.Order);
        _signalBus.Fire(new GoldPassEventRewardClaimStartedSignal(gift.RewardsCount > 1));
    }
}
