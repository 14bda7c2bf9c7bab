using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Shop.Ads;

/// <summary>
/// Offers a film. Its owner decides whether it is shown, gives the reward, and closes the place for a while
/// (<see cref="IAdActivationManager.InitCustomTimeRegister"/>).
/// </summary>
public sealed class RewardedAdButton : VelButton
{
    private const float HideSeconds = 0.2f;
    private const int BarSteps = 120;

    [Inject] private readonly IAdActivationManager _adActivationManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    private IReadOnlyList<ExchangeData> _rewards = [];
    private string _adKey = "";
    private bool _showRewardPopup;
    private Action? _rewardEarnedAction;
    private Tweener? _disableTween;
    private Tweener? _cooldownTween;

    /// <summary>Empties while an offer lasts. Only offers with an end have one.</summary>
    public Image? CooldownProgressbar { get; set; }

    /// <summary>The offer is over, or was taken.</summary>
    public Action? CooldownEndAction { get; set; }

    /// <param name="adKey">One of <see cref="AdKeys"/>.</param>
    /// <param name="rewardAction">The film was seen: gives the reward.</param>
    /// <param name="rewards">What the thanks show.</param>
    /// <param name="showRewardPopup">The rewards are shown in a window, from which they fly to their counters.</param>
    public void Init(string adKey, Action rewardAction, IReadOnlyList<ExchangeData>? rewards = null, bool showRewardPopup = false)
    {
        (_adKey, _rewardEarnedAction, _rewards, _showRewardPopup) = (adKey, rewardAction, rewards ?? [], showRewardPopup);
        Clicked.RemoveAll();
        Clicked.Add(OfferFilm);
    }

    /// <summary>Shows it, for so many seconds.</summary>
    public void StartButtonTimer(float activeTimeInSeconds)
    {
        _disableTween?.Kill();
        _disableTween = null;
        Object.SetActive(true);
        Transform.LocalScale = Vector3.One;
        if (CooldownProgressbar is not { } bar) return;
        _cooldownTween?.Kill();

        // In steps too small to be seen: each one draws the button anew.
        _cooldownTween = Tween.Value(1f, 0, activeTimeInSeconds, share => bar.FillAmount = MathF.Ceiling(share * BarSteps) / BarSteps).Eased(Ease.Linear).On(this).OnComplete(DisableButton);
    }

    /// <summary>The offer lasts longer by as much.</summary>
    public void PauseActiveTimeTimer() => _cooldownTween?.Pause();
    public void ResumeActiveTimeTimer() => _cooldownTween?.Play();

    /// <summary>Shrinks away.</summary>
    public void DisableButton()
    {
        if (_disableTween != null) return;
        _cooldownTween?.Kill();
        _disableTween = Transform.ScaleTo(0, HideSeconds).Eased(Ease.Linear).OnComplete(() =>
        {
            _disableTween = null;
            Object.SetActive(false);
            CooldownEndAction?.Invoke();
        });
    }

    private void OfferFilm()
    {
        PauseActiveTimeTimer();
        _adActivationManager.ShowAdConfirmationPopUp(_adKey, Reward, ResumeActiveTimeTimer, false);
    }

    private void Reward()
    {
        _rewardEarnedAction?.Invoke();
        if (!_showRewardPopup || _rewards.Count == 0) return;
        _popupManager.Queue(new RewardPopupData
        {
            TranslationKey = "rewarded.ad.reward.popup.title",
            ExchangeLogConstants = [LogConstants.WATCH_REWARD],
            Rewards = _rewards,
        });
    }
}
