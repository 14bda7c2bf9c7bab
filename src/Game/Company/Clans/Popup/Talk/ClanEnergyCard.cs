/*
 * Runs one button with two jobs: it collects energy that can be taken, and otherwise sends a
 * request or tells why it can't. OnStart binds the click and the help signals; these and the
 * successful answers lead back to RefreshRequestButton, which works out the button's face, timer
 * and hint anew from ClanHelpManager. The card holds no copy of that state. Answers may come after
 * the card is gone, so the callbacks ask IsAlive before they touch its parts.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Company.Clans.Board;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Company.Clans.Popup.Notices;

namespace BrindleCove.Game.Company.Clans.Popup.Talk;

/// <summary>Here the player asks their neighbours for energy, once in some hours, and takes it once all have lent theirs.</summary>
public sealed class ClanEnergyCard : Component
{
    [Inject] private readonly ClanHelpManager _clanHelpManager = null!;
    [Inject] private readonly EnergyCollection _energyCollection = null!;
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

    /// <summary>What others have lent them. Its row in the chat may be far up by now.</summary>
    private ActiveClanCounter? Lent => _clanHelpManager.GetActiveClanCounters().FirstOrDefault(_clanHelpManager.CanCollect);

    /// <summary>The player looks at it. Its mark comes again when they may ask anew.</summary>
    public void NoteSeen()
    {
        // Asked before the next line sets the condition to false, so the icon shows how things
        // stood before this look.
        RequestEnergyNotifIcon.SetActive(_clanHelpManager.CanShowHelpNotifIcon());
        _clanHelpManager.SetHelpNotifIconCondition(false);
        RefreshRequestButton();
    }

    protected override void OnStart()
    {
        Amount.Text = string.Create(CultureInfo.InvariantCulture, $"+{_clanHelpManager.ClanMaxRequestAmount}");
        RequestButton.Clicked.Add(new SecondClick().LeftOutOf(() =>
        {
            // Lent is looked up again at the click, so the press acts on what can be collected
            // now, not on what the button showed when it was last drawn.
            if (Lent is { } request) Collect(request);
            else RequestLife();
        }));
        Listen<ClanHelpUpdateSignal>(RefreshRequestButton);
        Listen<ClanHelpDeletedSignal>(RefreshRequestButton);
        RefreshRequestButton();
    }

    private void RefreshRequestButton()
    {
        var isLent = Lent != null;
        var face = RequestButton.Face();
        face.Color = isLent || _clanHelpManager.IsHelpAvailable() ? ButtonColor.Green : ButtonColor.Grey;
        face.Label.Object.Get<LocalizedLabelUI>()!.SetLocalizationTextKey(isLent ? "clan.help.collect" : "clan.chat.ask");
        // Energy to collect wins over a cooldown: with both, the button is green and says collect,
        // the timer is hidden and the hint shows.
        var isWaiting = !isLent && _clanHelpManager.IsHelpOnCooldown();
        RequestTimer.Root.Object.SetActive(isWaiting);
        Hint.SetActive(!isWaiting);
        // The timer gets a function, not a number, so the time left can be read afresh from the
        // manager.
        if (isWaiting) RequestTimer.Count(() => _clanHelpManager.GetHelpCooldownTime(), RefreshRequestButton);
    }

    private void Collect(ActiveClanCounter request)
    {
        _energyCollection.Collect(request, RequestButton.Transform.Position, this, () =>
        {
            // Runs on success and on failure alike, as EnergyCollection calls it first in both
            // cases.
            if (this.IsAlive()) RefreshRequestButton();
        });
        RefreshRequestButton();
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
            // Ends the wait begun above; on failure answer.Fail takes this place, so one of the
            // two must stay on each path.
            answer.End();
            _soundManager.PlaySoundIfExists("clanHelpAsk");
            _signalBus.Fire(new ClanHelpTriggeredSignal());
            LogManager.LogAction(VelLogConstants.CLAN_ENERGY_REQUESTED);
            // Sound, signal and log above are due even if the card has been closed meanwhile; only
            // its own parts need it alive.
            if (!this.IsAlive()) return;
            RequestEnergyNotifIcon.SetActive(false);
            RefreshRequestButton();
        }, answer.Fail);
    }

    private void ShowWaitTweenForDisabledRequest()
    {
        // Reached only when no help is available, so without a cooldown some other reason holds
        // and the text is the refusal.
        var key = _clanHelpManager.IsHelpOnCooldown() ? "clan.request.wait.cooldown" : "clan.chat.refused";
        _topTooltip.ShowAt(RequestButton.RectTransform, _localizationManager.GetLocalizedString(key));
    }
}
