using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Shop.Ads.Popup;

namespace BrindleCove.Game.Shop.Ads;

/// <summary>The place in the dock where a film is offered now and then.</summary>
public sealed class RewardedAdHudButtonWrapper : DockButton
{
    /// <summary>Can't be seen: the dock's own ring presses it.</summary>
    public RewardedAdButton Button { get; set; } = null!; // set by the scene

    /// <summary>So much energy it brings.</summary>
    public int Amount { get; set; }

    protected override bool IsReady => true;
    protected override DockLook? GetLook() => Button.Object.ActiveSelf
        ? new()
        {
            IsAside = true,
            Text = Texts.GetLocalizedString("hud.film.energy", "amount", Amount.ToString(CultureInfo.InvariantCulture)),
        }
        : null;
    protected override void Open() => Button.Clicked.Invoke();
}

/// <summary>Offers energy for a film. It lies in the dock until the player has time for it.</summary>
public sealed class RewardedAdHudManager : Service
{
    private const float CheatSeconds = 4;

    [Inject] private readonly RewardedAdHudButtonWrapper _rewardedAdHudButton = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly RewardedAdInfoManager _rewardedAdInfoManager = null!;
    [Inject] private readonly IAdActivationManager _adActivationManager = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;

    private Routine? _cooldownCoroutine;

    /// <summary>
    /// The pause ends with the game: whoever comes back is soon offered a film again. That nobody sees too many on a day is up to
    /// <see cref="IAdActivationManager"/>, whose count is saved.
    /// </summary>
    private bool _isFirstCooldown = true;
    private int _buttonInitialCooldown;

    public override IReadOnlyList<IService?> GetDependencies() => [_rewardedAdInfoManager, _configurationManager, _adActivationManager];

    /// <summary>For the makers: offers a film in a moment.</summary>
    public void CheatActivateHud()
    {
        _cooldownCoroutine?.Stop();
        _cooldownCoroutine = StartRoutine(OfferForCheat());
    }

    protected override IEnumerator InitializeManager()
    {
        var button = _rewardedAdHudButton.Button;
        if (_rewardedAdInfoManager.GetRewardedAdInfo(AdKeys.HUD_ENERGY_AD) is not { AdRewards: [var reward, ..] } info)
        {
            SetState(ServiceState.Disabled);
            yield break;
        }

        _buttonInitialCooldown = _configurationManager.GetIntConfiguration("Rewarded.Ads.Hud.Button.Initial.Cooldown", 60);
        _rewardedAdHudButton.Amount = reward.Value;
        button.Init(info.AdType, () =>
        {
            _flyingRewards.Give(info.AdRewards, _rewardedAdHudButton.SeenPlace.Position, LogConstants.WATCH_REWARD);
            button.DisableButton();
        }, () =>
        {
            _rewardedAdHudButton.RefreshView();
            StartHudTimer(info);
        });
        Listen<LoadingSceneAnimationFinishedSignal>(() => StartHudTimer(info));
        Listen<AdRewardCallbackSignal>(() =>
        {
            var wasLastOfDay = _adActivationManager.GetSecondsToNextFilm(AdKeys.HUD_ENERGY_AD) > 0;
            if (wasLastOfDay && _rewardedAdHudButton.IsOn) button.DisableButton();
        });
        SetManagerReady();
    }

    private void StartHudTimer(RewardedAdInfo info)
    {
        _cooldownCoroutine?.Stop();
        _cooldownCoroutine = StartRoutine(OfferLater(info));
    }

    private IEnumerator OfferForCheat()
    {
        yield return Wait.Seconds(CheatSeconds);
        Offer();
    }

    /// <summary>Where no film may be offered then, the place is looked at again after another while.</summary>
    private IEnumerator OfferLater(RewardedAdInfo info)
    {
        do
        {
            yield return Wait.Seconds(_isFirstCooldown ? _buttonInitialCooldown : info.TimeBetweenInSeconds);
            _isFirstCooldown = false;
        }
        while (!_adActivationManager.IsAdActivateable(AdKeys.HUD_ENERGY_AD));
        Offer();
    }

    private void Offer()
    {
        _rewardedAdHudButton.Button.EnableButton();
        _rewardedAdHudButton.RefreshView();
    }
}

public static class RewardedAdHudScene
{
    public static void AddTo(SceneBuilder b, HudController hud)
    {
        var area = b.DockButton<RewardedAdHudButtonWrapper>(hud, HudAreaType.RewardedAd, "energy", 90);
        area.Parts.Picture.Sprite = FilmBuilders.Teller;
        area.NameKey = "hud.name.film";
        area.Button = b.Group(area.Parts.Content.Transform, "Offer").Object.Add<RewardedAdButton>();
        area.Button.DeactivateButton();
    }
}
