using BrindleCove.Framework.Ui.Buttons;

namespace BrindleCove.Game.Shop.Ads;

/// <summary>
/// Offers a film. Its owner decides whether it is shown and gives the reward. Who closes the place then is told at
/// <see cref="IAdActivationManager.InitCustomTimeRegister"/>.
/// </summary>
public sealed class RewardedAdButton : VelButton
{
    private const float HideSeconds = 0.2f;

    [Inject] private readonly IAdActivationManager _adActivationManager = null!;

    private string _adKey = "";
    private Action _rewardEarnedAction = () => { };
    private Action? _cooldownEndAction;
    private Tweener? _disableTween;

    /// <param name="adKey">One of <see cref="AdKeys"/>.</param>
    /// <param name="rewardAction">The film was seen: gives the reward.</param>
    /// <param name="cooldownEndAction">The button has shrunk away: the offer was taken, or has lapsed.</param>
    public void Init(string adKey, Action rewardAction, Action? cooldownEndAction = null)
    {
        (_adKey, _rewardEarnedAction, _cooldownEndAction) = (adKey, rewardAction, cooldownEndAction);
        Clicked.RemoveAll();
        Clicked.Add(OfferFilm);
    }

    /// <summary>Shows it. It waits as long as the player likes.</summary>
    public void EnableButton()
    {
        _disableTween?.Kill();
        _disableTween = null;
        Object.SetActive(true);
        Transform.LocalScale = Vector3.One;
    }

    /// <summary>Hides it at once, and tells nobody.</summary>
    public void DeactivateButton() => Object.SetActive(false);

    /// <summary>Shrinks away.</summary>
    public void DisableButton()
    {
        if (_disableTween != null) return;
        _disableTween = Transform.ScaleTo(0, HideSeconds).Eased(Ease.Linear).OnComplete(() =>
        {
            _disableTween = null;
            DeactivateButton();
            _cooldownEndAction?.Invoke();
        });
    }

    private void OfferFilm()
    {
        // It may have waited until the server wanted no more films
        if (_adActivationManager.IsAdActivateable(_adKey))
            _adActivationManager.ShowAdConfirmationPopUp(_adKey, _rewardEarnedAction);
        else DisableButton();
    }
}
