using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Shop.Ads;

/// <summary>The place at the edge of the screen where a film is offered now and then.</summary>
public sealed class RewardedAdHudButtonWrapper : HudAreaBaseComponent
{
    public RewardedAdButton Button { get; set; } = null!; // both are set by the scene
    public Label AmountText { get; set; } = null!;

    public override void RefreshView() { }
}

/// <summary>Offers energy for a film, for a minute at a time.</summary>
public sealed class RewardedAdHudManager : Service
{
    private const float CheatSeconds = 4;

    /// <summary>So long an offer waits behind scenes and windows. Whoever is busy for longer isn't followed by it.</summary>
    private const float MostSecondsUnseen = 60;
    private const float SecondsBetweenLooks = 0.5f;

    /// <summary>The button with its counter and a finger's width around it, as a multiple of the button.</summary>
    private const float RoomNeeded = 1.8f;

    [Inject] private readonly RewardedAdHudButtonWrapper _rewardedAdHudButton = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly RewardedAdInfoManager _rewardedAdInfoManager = null!;
    [Inject] private readonly IAdActivationManager _adActivationManager = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly MarkedItems _markedItems = null!;

    private Routine? _cooldownCoroutine;
    private bool _isFirstCooldown = true;
    private bool _wasRunning = true;
    private double _secondsUnseen;
    private int _buttonLifeTime;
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

        _buttonLifeTime = _configurationManager.GetIntConfiguration("Rewarded.Ads.Hud.Button.Lifetime", 60);
        _buttonInitialCooldown = _configurationManager.GetIntConfiguration("Rewarded.Ads.Hud.Button.Initial.Cooldown", 60);
        _rewardedAdHudButton.AmountText.Text = string.Create(CultureInfo.InvariantCulture, $"+{reward.Value}");
        button.Init(info.AdType, () =>
        {
            _flyingRewards.Give(info.AdRewards, button.Transform.Position, LogConstants.WATCH_REWARD);
            button.DisableButton();
        });
        button.CooldownEndAction = () => StartHudTimer(info);
        Listen<LoadingSceneAnimationFinishedSignal>(() => StartHudTimer(info));
        SetManagerReady();
    }

    protected override void OnUpdate()
    {
        if (!IsInSight) _secondsUnseen += Time.Delta;
        var isRunning = IsInSight || _secondsUnseen > MostSecondsUnseen;
        if (isRunning == _wasRunning) return;
        _wasRunning = isRunning;
        if (isRunning) _rewardedAdHudButton.Button.ResumeActiveTimeTimer();
        else _rewardedAdHudButton.Button.PauseActiveTimeTimer();
    }

    private bool IsInSight => _rewardedAdHudButton.IsShown() && !_popupManager.IsAnyPopupOpen();

    /// <summary>The player is about to click on something there.</summary>
    private bool IsGoalThere
    {
        get
        {
            var button = UIUtils.GetWorldRect(_rewardedAdHudButton.Rect());
            var size = button.Size * RoomNeeded;
            return _markedItems.LieIn(new(button.Center.X - (size.X / 2), button.Center.Y - (size.Y / 2), size.X, size.Y));
        }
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
        while (!IsInSight || IsGoalThere) yield return Wait.Seconds(SecondsBetweenLooks);
        Offer();
    }

    private void Offer()
    {
        _secondsUnseen = 0;
        _rewardedAdHudButton.Button.StartButtonTimer(_buttonLifeTime);
    }
}

public static class RewardedAdHudScene
{
    private const float Size = 106; // as the round buttons beside it

    public static void AddTo(SceneBuilder b, HudController hud)
    {
        var area = b.HudArea<RewardedAdHudButtonWrapper>(hud, HudAreaType.RewardedAd, Size, Size).CenteredAt(Align.UpperRight, 0, 0);
        hud.Object.Get<ScreenDock>()!.KeepBesideRight(area);
        area.NameKey = "hud.name.film";
        var disc = b.Picture(area, Pictures.Ui("progress-ring-track"), Size).CenteredAt(Align.MiddleCenter);
        disc.TakesTouches = true;
        area.Button = disc.Object.Add<RewardedAdButton>();
        var ring = b.Picture(disc, Pictures.Ui("progress-ring-fill"), Size).At(Align.MiddleCenter);
        (ring.Kind, ring.FillDirection) = (ImageKind.Filled, FillDirection.Clockwise);
        area.Button.CooldownProgressbar = ring;
        b.Icon(disc, "video", 62).At(Align.MiddleCenter);
        var counter = b.Counter(disc, "energy", 132, plus: false);
        counter.Root.CenteredAt(Align.LowerCenter, 0, -18);
        area.AmountText = counter.Text;
        disc.Object.SetActive(false);
    }
}
