using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Live.Presents.Popup;

/// <summary>Seven days and their gifts. Whatever closes the window takes the gift of the day, but the end of the game leaves it.</summary>
public sealed class DailyGiftPopup : BrcBasePopup
{
    private const float SecondsAfterTick = 0.8f;

    [Inject] private readonly DailyGiftManager _dailyGiftManager = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;

    /// <summary>Day 1 first.</summary>
    public IReadOnlyList<DailyGiftPopupItem> PopupItems { get; set; } = []; // set by the template

    public override void OnOutsideClick() => Take();
    public override void OnEscapePressed() => Take();
    public override void OnCrossPressed() => Take();

    public override void OnClose()
    {
        base.OnClose();
        if (!IsDestroying) ShowRewardIfNotClaimed();
    }

    protected override void OnStart()
    {
        LogManager.LogAction(LogConstants.DAILYGIFT_POPUP_OPEN);
        foreach (var item in PopupItems)
        {
            item.SetInsideValues(_dailyGiftManager.GetRewardsForDay(item.DayNumber));
            item.ReadyStateButton.Clicked.Add(Take);
        }

        UpdatePopup();
        Listen<DailyGiftOfferedSignal>(UpdatePopup); // a new day has begun before their eyes
    }

    private DailyGiftPopupItem Today => PopupItems[_dailyGiftManager.GetCurrentGiftDay() - 1];

    private void UpdatePopup()
    {
        AcceptButton = Today.ReadyStateButton;
        var (today, isClaimed) = (_dailyGiftManager.GetCurrentGiftDay(), _dailyGiftManager.IsCurrentGiftClaimed());
        foreach (var item in PopupItems)
        {
            if (item.DayNumber < today || (item.DayNumber == today && isClaimed)) item.ActivateClaimedState();
            else if (item.DayNumber == today) item.ActivateReadyState();
            else item.ActivateNotReadyState(item.DayNumber == today + 1 ? SecondsToNext : null);
        }
    }

    /// <summary>Without a timer nobody knows yet: it starts when the gift of today is taken.</summary>
    private float? SecondsToNext => _dailyGiftManager.IsDailyGiftTimerReady() ? null : _dailyGiftManager.GetRemainingTimeInSeconds();

    /// <summary>The gift leaves its card, the tick lands, and the window goes by itself.</summary>
    private void Take()
    {
        if (IsClosing) return;
        if (_dailyGiftManager.IsCurrentGiftClaimed())
        {
            PopupManager.Hide(this);
            return;
        }

        var rewards = _dailyGiftManager.ClaimDailyGift();
        if (rewards.Count > 2) OpenChest(rewards);
        else
        {
            Bring(rewards);
            UpdatePopup();
            StartRoutine(CloseSoon());
        }
    }

    private void ShowRewardIfNotClaimed()
    {
        if (!_dailyGiftManager.IsCurrentGiftClaimed()) Bring(_dailyGiftManager.ClaimDailyGift());
    }

    private void Bring(IReadOnlyList<PromisedReward> rewards) =>
        _flyingRewards.FlyAndSave(rewards, Today.Card.Gift.Icon.Transform.Position);

    private void OpenChest(IReadOnlyList<PromisedReward> rewards)
    {
        PopupManager.Show(new AnimatedRewardPopupData
        {
            TranslationKey = "dailygift.popup.title",
            Promises = rewards,
            Chest = Today.Card.Gift.Icon,
            OnRewardsClaimed = () => StartRoutine(CloseSoon()),
        });
        UpdatePopup();
    }

    private IEnumerator CloseSoon()
    {
        yield return Wait.RealSeconds(SecondsAfterTick);
        CloseIfOpen();
    }
}

/// <param name="queuePriority">See <see cref="PopupQueueOrders"/>.</param>
public sealed class DailyGiftPopupData(int queuePriority) : PopupData(nameof(DailyGiftPopup), queuePriority);
