/*
 * Draws the clan button in the HUD and decides where a tap on it leads. OnStart runs Begin, which
 * waits for texts and configuration, then for the managers, and only then clears _passive and
 * subscribes to the clan's signals. RefreshView derives _state from _passive, the company switch,
 * the level and the clan, shows the parts accordingly and ends in CheckMessages, which relies on
 * that _state for the badge. LookAnew adds the periodic checks and the invitation to join. A tap
 * passes through OnButtonClicked to a tooltip, a connection check or OpenClanPopup, which may
 * first have to wait for the counters.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Board;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Emblems;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Game.Company.Clans.Popup.Search;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Company.Clans.Hud;

/// <summary>
/// The way to the neighbours: a lock, a flag, or the emblem of the player's clan with what waits there. Whoever has never had neighbours
/// finds them in the bell instead, see <see cref="ClanDoor"/>. Without a wish for company there is none of it.
/// </summary>
public sealed class ClanArea : HudAreaBaseComponent, IClanArea, IClanCounterSubscriber
{
    /// <summary>It stays hidden as long as <see cref="ClanDoor"/> stands in its place.</summary>
    public const string InBell = "InBell";

    /// <summary>It stays hidden as long as the player wants no company.</summary>
    public const string NoCompany = "NoCompany";

    /// <summary>
    /// Bounds the loop in WaitForCounters, so that the loading panel goes away even if the counters
    /// never come.
    /// </summary>
    private const float LongestWait = 5;

    [Inject] private readonly ClanManager _clanManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly ConfigurationManager _configManager = null!;
    [Inject] private readonly ClanHelpManager _clanHelpManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ClanCounterManager _clanCounterManager = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly KeptDoors _keptDoors = null!;
    [Inject] private readonly CompanySwitch _companySwitch = null!;
    [Inject] private readonly ClanMessageManager _clanMessageManager = null!;
    [Inject] private readonly ClanAtlasManager _clanAtlasManager = null!;
    [Inject] private readonly ClanNews _clanNews = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly TooltipComponent _tooltipComponent = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;

    /// <summary>
    /// Only RefreshView sets this. Code that changes whether the player is a member has to call it
    /// before CheckMessages, or the badge follows the old state.
    /// </summary>
    private VisualState _state = VisualState.LockedByLevel;
    /// <summary>
    /// Begin clears it once, when clans turn out to be enabled, and nothing sets it again. Where
    /// they are disabled it stays true, and the area stays locked.
    /// </summary>
    private bool _passive = true;
    /// <summary>
    /// True once LookOften has set the check periods. It keeps LookAnew from forcing another
    /// immediate check at each signal.
    /// </summary>
    private bool _isLooking;
    private bool _hasNews;

    public VelButton Button { get; set; } = null!; // all of these are set by the scene
    public SceneObject LockedArea { get; set; } = null!;
    public SceneObject BannerArea { get; set; } = null!;
    public LocalizedLabelUI LevelLockedText { get; set; } = null!;
    public SceneObject Flag { get; set; } = null!;
    public ClanEmblem ClanEmblem { get; set; } = null!;
    public Label NotifText { get; set; } = null!;

    private enum VisualState
    {
        HasActiveClan = 1,
        LockedByLevel = 2,
        NoClan = 3,
    }

    /// <summary>
    /// The first case that fits wins: the cooldown matters only for somebody who is let in and
    /// isn't alone. Before the clan service is ready, a former member therefore gets HasAsked or
    /// CanAsk, not Alone.
    /// </summary>
    public ClanHelpStage HelpStage => !IsOpenTo || !_clanManager.IsEnabledInWisp() ? ClanHelpStage.Closed
        : IsAlone ? ClanHelpStage.Alone
        : _clanHelpManager.IsHelpOnCooldown() ? ClanHelpStage.HasAsked : ClanHelpStage.CanAsk;

    /// <summary>
    /// Leaves the company switch out of account, unlike IsOpenTo, and can be true below the clan
    /// level if the door to the boards is there.
    /// </summary>
    public bool IsCompanyNear => IsOldEnough || _keptDoors.Has(LiveDoor.Boards);

    /// <summary>
    /// There are clans, and everybody whom it asks has started. After a start without the backend the player's own becomes known later.
    /// </summary>
    public bool IsAwake => !_passive;

    /// <summary>They could have neighbours, and have never tried.</summary>
    public bool IsForStrangers => IsOpenTo && _clanManager.IsEnabledInWisp() && !HasHadClan;

    /// <summary>Until the clan has answered, whoever has ever had one is taken for a member.</summary>
    private bool IsAlone => _clanManager.ServiceState == ServiceState.Ready ? !_clanManager.HasClan : !HasHadClan;

    /// <summary>
    /// The join reward serves as the lasting mark of an earlier clan. Until the unlocks are ready
    /// it isn't consulted, and only a present clan counts.
    /// </summary>
    private bool HasHadClan =>
        _clanManager.HasClan || (_unlockManager.IsReady() && ClanKeys.HasJoinReward(_unlockManager));

    /// <summary>
    /// The badge is whatever object holds the label in the scene, so moving the label to another
    /// parent changes what is shown and hidden.
    /// </summary>
    private SceneObject NotifIcon => NotifText.Transform.Parent!.Object;
    private bool IsOpenTo => _companySwitch.IsOn && IsOldEnough;
    private bool IsOldEnough => _keptDoors.IsOpen(LiveDoor.Clans, _clanManager.GetClanMinLevel());
    private string MinLevel => _clanManager.GetClanMinLevel().ToString(CultureInfo.InvariantCulture);

    public override string FindName(LocalizationManager texts) =>
        _hasNews ? texts.GetLocalizedString("clan.area.news") : base.FindName(texts);

    public override void RefreshView()
    {
        // Being passive or closed outranks having a clan: a member who switches company off
        // becomes LockedByLevel here, and CheckMessages then clears their badge and news.
        _state = _passive || !IsOpenTo ? VisualState.LockedByLevel : _clanManager.HasClan ? VisualState.HasActiveClan : VisualState.NoClan;
        HideWhile(!IsOpenTo, _configManager);
        // Each reason to hide has its own entry in the bin, so taking one out doesn't show the
        // area while the other still holds.
        if (_companySwitch.IsOn) HideLockBin.Remove(NoCompany);
        else HideLockBin.Add(NoCompany);
        if (IsForStrangers) HideLockBin.Add(InBell);
        else HideLockBin.Remove(InBell);
        LockedArea.SetActive(_state == VisualState.LockedByLevel);
        // Follows the level alone, whereas the lock also shows while passive. A player of
        // sufficient level sees the lock without the banner until Begin is through.
        BannerArea.SetActive(!IsOldEnough);
        Flag.SetActive(_state == VisualState.NoClan);
        ClanEmblem.Object.SetActive(_state == VisualState.HasActiveClan);
        LevelLockedText.SetLocalizationTextKey("clan.area.label.unlockLevel", "level", MinLevel);
        // Without cached clan data the emblem keeps what it was last given.
        if (_clanManager.CachedClanData is { } clan) ClanEmblem.SetData(clan.GetEmblem<ClanEmblemData>());
        CheckMessages();
    }

    public void OnButtonClicked(bool forceChatTab)
    {
        _signalBus.Fire(new ClanAreaClickedSignal());
        // Before the configuration is ready this case is passed over, and _passive, which Begin
        // can't have cleared by then, gives the answer instead.
        if (_configManager.IsReady() && !IsOpenTo) Say("ui.hud.clan.notavailable", "UnlockLevel", MinLevel);
        else if (_passive) Say("clan.disabled.tooltip");
        else if (_connectionManager.InternetStatus == InternetReachability.Internet) OpenClanPopup();
        else if (_connectionManager.InternetStatus == InternetReachability.NoInternet) ShowNoConnection();
        else StartRoutine(ClickAfterCheck(forceChatTab));
    }

    /// <summary>When the player last went into their clan, in server seconds; 0 for never. The game itself never asks.</summary>
    public float GetLastClickTime() => _clanNews.LastVisit;

    /// <summary>
    /// The counters handed over aren't used; CheckMessages has ClanNews count afresh.
    /// </summary>
    public void OnCountersUpdated(IReadOnlyList<ActiveClanCounter> counters) => CheckMessages();

    protected override void OnStart()
    {
        base.OnStart();
        // Added before anything is ready, so that an early tap still gets a tooltip.
        Button.Clicked.Add(() => OnButtonClicked(forceChatTab: false));
        StartRoutine(Begin());
    }

    /// <summary>
    /// The managers hold on to this object and to the check periods, so both are undone here, even
    /// if Begin never got as far as setting them.
    /// </summary>
    protected override void OnDestroy()
    {
        _clanCounterManager.RemoveDelegate(this);
        _messageManager.MessageArrived -= OnMessageArrived;
        StopLooking();
    }

    private IEnumerator Begin()
    {
        while (!_localizationManager.IsReady() || !_configManager.IsReady()) yield return null;
        // Needs just texts and configuration. As _passive is still true, this draws the locked
        // look until the others have started.
        RefreshView();
        while (!HasEverybodyStarted()) yield return null;
        RefreshView();
        // Without clans _passive stays true and the routine ends here; the two signals only keep
        // the visibility up to date.
        if (!_clanManager.IsEnabledInWisp())
        {
            Listen<CompanySwitchedSignal>(RefreshView); // who wants no company doesn't want to see a closed door either
            Listen<LevelChangedSignal>(RefreshView);
            yield break;
        }

        _passive = false;
        _clanNews.ForgetFuture();
        // Subscribed ahead of LookAnew below, whose immediate checks may already bring something
        // to hear.
        Listen<ClanLeaveSignal>(OnLeave);
        Listen<ClanJoinSignal>(OnJoin);
        Listen<ClanUpdateSignal>(RefreshView);
        // A new level can open the clans, and then the checks and the invitation are due as well
        // as a redraw.
        Listen<LevelChangedSignal>(LookAnew);
        Listen<CompanySwitchedSignal>(OnCompanySwitched);
        Listen<ClanMessageArrivedSignal>(CheckMessages);
        Listen<ClanHelpTriggeredSignal>(CheckMessages);
        Listen<ClanHelpCreateSignal>(CheckMessages);
        Listen<ClanHelpUpdateSignal>(CheckMessages); // others have filled it
        Listen<ClanHelpDeletedSignal>(CheckMessages); // or it lay there too long
        _clanCounterManager.AddDelegate(this);
        _messageManager.MessageArrived += OnMessageArrived;
        Listen<ClanAreaRefreshNotificationTriggerSignal>(LookAnew);
        Listen<PopupHideEndedSignal>(signal =>
        {
            if (signal.Popup is ClanPopup) NoteSeen();
        });
        LookAnew();
        CheckOfflineKick();
        if (_clanManager.IsOfflineReady)
        {
            while (_clanManager.IsOfflineReady) yield return null;
            CheckOfflineKick(); // until now no new letter could say so
        }

        // The backend may have told all before it could be counted, and then says nothing more for a while.
        while (!_clanNews.IsReady) yield return null;
        CheckMessages();
    }

    /// <summary>
    /// A disabled clan service counts as started, so that Begin can go on without waiting for it to
    /// become ready.
    /// </summary>
    private bool HasEverybodyStarted() => _popupManager.IsReady() && _levelManager.IsReady() && _clanAtlasManager.IsReady()
        && _unlockManager.IsReady() && _keptDoors.IsReady()
        && (_clanManager.ServiceState == ServiceState.Disabled || _clanManager.IsReady());

    /// <summary>After a start without the backend the clan becomes known later.</summary>
    private void LookAnew()
    {
        if (_clanManager.HasClan && _companySwitch.IsOn && !_isLooking) LookOften();
        RefreshView();
        CheckJoinPopupAutoOpen();
    }

    private void OnCompanySwitched()
    {
        // Switching on looks for dismissal letters again, because switching off took their popups
        // out of the queue.
        if (_companySwitch.IsOn) CheckOfflineKick();
        else
        {
            // Also clears _isLooking, without which LookAnew wouldn't start the checks once
            // company is switched on again.
            StopLooking();
            _popupManager.RemoveAllPopupTypeFromQueue<ClanJoinPopup>();
            _popupManager.RemoveAllPopupTypeFromQueue<ClanKickedPopup>(); // its letter stays
        }

        LookAnew();
    }

    private void StopLooking()
    {
        _isLooking = false;
        _clanMessageManager.SetCheckPeriod(0, checkNow: false);
        _clanHelpManager.SetCheckPeriod(0, checkNow: false);
    }

    private void LookOften()
    {
        _isLooking = true;
        _clanMessageManager.SetCheckPeriod(IMessageManager.UsualCheckPeriod, checkNow: true);
        _clanHelpManager.SetCheckPeriod(IMessageManager.UsualCheckPeriod, checkNow: true);
    }

    /// <summary>
    /// Only energy that was lent to them calls. Other news since they were last there is for whoever asks, see <see cref="FindName"/>.
    /// </summary>
    private void CheckMessages()
    {
        var isMember = _state == VisualState.HasActiveClan;
        _hasNews = isMember && _clanNews.IsAnythingNew;
        var lent = isMember ? _clanNews.CountLent() : 0;
        // Has to be read before SetActive. Going from 0 to 2 makes the badge pop up; going from 2
        // to 3 only changes the number.
        var wasShown = NotifIcon.ActiveSelf;
        NotifIcon.SetActive(lent > 0);
        NotifText.Text = lent.ToString(CultureInfo.InvariantCulture);
        if (NotifIcon.ActiveSelf && !wasShown) ClanAreaScene.PopUp(NotifIcon);
    }

    private void NoteSeen()
    {
        // Comes first because RefreshView ends in CheckMessages, which should already count by the
        // new mark.
        _clanNews.NoteSeen();
        RefreshView(); // there they may have found another emblem, too
    }

    private void OnMessageArrived(IReadOnlyList<WispMessageInfo> letters) => CheckMessages();

    private void OnJoin()
    {
        _popupManager.RemoveAllPopupTypeFromQueue<ClanJoinPopup>(); // they didn't wait to be invited
        // Doesn't ask _isLooking, so a newly joined clan is checked at once even if the checks
        // were already running.
        if (_companySwitch.IsOn) LookOften();
        RefreshView();
    }

    private void OnLeave(ClanLeaveSignal signal)
    {
        _isLooking = false;
        // A departure without a kick message brings no popup. With company off none is queued
        // either; CheckOfflineKick goes through the stored letters when it is switched on.
        if (_companySwitch.IsOn && signal.kickMessage is { } letter)
            _popupManager.Queue(new ClanKickedPopupData(letter) { ComesUnasked = true });
        RefreshView();
    }

    /// <summary>Somebody may have sent the player away while they weren't here.</summary>
    private void CheckOfflineKick()
    {
        // Whoever has a clan again isn't told of an earlier dismissal.
        if (!_companySwitch.IsOn || _clanManager.HasClan) return;
        foreach (var letter in _messageManager.GetMessages(WispMessageType.ClanSystemMessage).Where(ClanNotices.IsKick))
            _popupManager.Queue(new ClanKickedPopupData(letter) { ComesUnasked = true });
    }

    private void CheckJoinPopupAutoOpen()
    {
        // The invitation is for players who are online, have no clan, never earned the join reward
        // and lack the popup's own mark in the preferences.
        if (!IsOpenTo || _clanManager.HasClan || !_clanManager.IsOnline() || _playerPreferences.Has(ClanJoinPopup.CLAN_JOIN_POPUP_PREFS_KEY)
            || ClanKeys.HasJoinReward(_unlockManager)) return;
        // LookAnew comes here repeatedly, for instance at each level change, hence QueueOnce.
        _popupManager.QueueOnce(new PopupData(nameof(ClanJoinPopup), PopupQueueOrders.ClanJoin) { ComesUnasked = true, IsTreat = true });
    }

    private IEnumerator ClickAfterCheck(bool forceChatTab)
    {
        LoadingPanel.Show();
        yield return _connectionManager.WaitForInternetCheck();
        LoadingPanel.Hide();
        // Runs the whole choice again with the new status, including the click signal. If the
        // status is still undecided, another check follows.
        OnButtonClicked(forceChatTab);
    }

    private void OpenClanPopup()
    {
        // Readiness is asked before HasClan, since a service that hasn't answered could make a
        // member look like somebody without a clan.
        if (!_clanManager.IsOnline() || _clanManager.ServiceState != ServiceState.Ready) _popupManager.Show<ClanNotAvailablePopup>();
        else if (!_clanManager.HasClan) _popupManager.Show(new ClanEnterPopupData(joinTabEnabled: true));
        else if (_clanCounterManager.IsServerDataFetched) ShowClanPopup();
        else StartRoutine(WaitForCounters());
    }

    private IEnumerator WaitForCounters()
    {
        LoadingPanel.Show();
        _clanCounterManager.ReadSoon();
        var end = Time.RealNow + LongestWait;
        // Ends when the data is there, the time is up or the connection is no longer certain. The
        // data is asked for first afterwards, so counters that arrive at the last moment still
        // open the clan.
        while (!_clanCounterManager.IsServerDataFetched && Time.RealNow < end
            && _connectionManager.InternetStatus == InternetReachability.Internet)
            yield return null;
        LoadingPanel.Hide();
        if (_clanCounterManager.IsServerDataFetched) ShowClanPopup();
        else if (_connectionManager.InternetStatus == InternetReachability.Internet) _popupManager.Show<ClanNotAvailablePopup>();
        else ShowNoConnection();
    }

    private void ShowClanPopup()
    {
        // Noted only here, so taps that end in a tooltip or an error popup don't count as visits.
        _clanNews.NoteVisit();
        _popupManager.Show(new ClanPopupData());
    }

    private void ShowNoConnection() => _popupManager.Show(new NoConnectionPopupData(closeGame: false));

    /// <summary>
    /// Replacements come in pairs of name and value, such as "UnlockLevel" and the level.
    /// </summary>
    private void Say(string key, params string[] replacements) =>
        _tooltipComponent.ShowAt(Button.RectTransform, _localizationManager.GetLocalizedString(key, replacements));
}
