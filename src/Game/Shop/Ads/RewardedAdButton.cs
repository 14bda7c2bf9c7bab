using BrindleCove.Framework.Ui.Buttons;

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

    private string _adKey = "";
    private Action _rewardEarnedAction = () => { };
    private Tweener? _disableTween;
    private Tweener? _cooldownTween;

    /// <summary>Empties while an offer lasts. Only offers with an end have one.</summary>
    public Image? CooldownProgressbar { get; set; }

    /// <summary>The offer is over, or was taken.</summary>
    public Action? CooldownEndAction { get; set; }

    /// <param name="adKey">One of <see cref="AdKeys"/>.</param>
    /// <param name="rewardAction">The film was seen: gives the reward.</param>
    public void Init(string adKey, Action rewardAction)
    {
        (_adKey, _rewardEarnedAction) = (adKey, rewardAction);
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
        _cooldownTween = Tween.Value(1f, 0, activeTimeInSeconds, share => bar.FillAmount = MathF.Ceiling(share * BarSteps) / BarSteps)
            .Eased(Ease.Linear).On(this).OnComplete(DisableButton);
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
        _adActivationManager.ShowAdConfirmationPopUp(_adKey, _rewardEarnedAction, ResumeActiveTimeTimer, false);
    }
}
