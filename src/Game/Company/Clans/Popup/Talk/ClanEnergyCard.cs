using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Company.Clans.Popup.Notices;

namespace BrindleCove.Game.Company.Clans.Popup.Talk;

/// <summary>Here the player asks their neighbours for energy, once in some hours.</summary>
public sealed class ClanEnergyCard : Component
{
    [Inject] private readonly ClanHelpManager _clanHelpManager = null!;
    [Inject] private readonly ClanWait _clanWait = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly TooltipComponent _topTooltip = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly SoundManager _soundManager = null!;

    public VelButton RequestButton { get; set; } = null!; // all of these are set by the template
    public ClockParts RequestTimer { get; set; } = null!;
    public Label Amount { get; set; } = null!;
    public SceneObject Hint { get; set; } = null!;
    public SceneObject RequestEnergyNotifIcon { get; set; } = null!;

    /// <summary>The player looks at it. Its mark comes again when they may ask anew.</summary>
    public void NoteSeen()
    {
        RequestEnergyNotifIcon.SetActive(_clanHelpManager.CanShowHelpNotifIcon());
        _clanHelpManager.SetHelpNotifIconCondition(false);
        RefreshRequestButton();
    }

    protected override void OnStart()
    {
        Amount.Text = string.Create(CultureInfo.InvariantCulture, $"+{_clanHelpManager.ClanMaxRequestAmount}");
        RequestButton.Clicked.Add(RequestLife);
        RefreshRequestButton();
    }

    private void RefreshRequestButton()
    {
        var isOnCooldown = _clanHelpManager.IsHelpOnCooldown();
        RequestButton.Face().Color = _clanHelpManager.IsHelpAvailable() ? ButtonColor.Green : ButtonColor.Grey;
        RequestTimer.Root.Object.SetActive(isOnCooldown);
        Hint.SetActive(!isOnCooldown);
        if (isOnCooldown) RequestTimer.Count(() => _clanHelpManager.GetHelpCooldownTime(), RefreshRequestButton);
    }

    private void RequestLife()
    {
        if (!_clanHelpManager.IsHelpAvailable())
        {
            ShowWaitTweenForDisabledRequest();
            return;
        }

        var answer = _clanWait.Begin();
        _clanHelpManager.CreateLifeRequest(() =>
        {
            answer.End();
            _soundManager.PlaySoundIfExists("clanHelpAsk");
            _signalBus.Fire(new ClanHelpTriggeredSignal());
            LogManager.LogAction(VelLogConstants.CLAN_ENERGY_REQUESTED);
            if (!this.IsAlive()) return;
            RequestEnergyNotifIcon.SetActive(false);
            RefreshRequestButton();
        }, answer.Fail);
    }

    private void ShowWaitTweenForDisabledRequest()
    {
        var key = _clanHelpManager.IsHelpOnCooldown() ? "clan.request.wait.cooldown" : "clan.chat.refused";
        _topTooltip.ShowAt(RequestButton.RectTransform, _localizationManager.GetLocalizedString(key));
    }
}
