/*
 * Shows the player's clan in tabbed rooms and raises how often news is fetched while it is open.
 * OnStart draws the cached clan at once and leaves the slower work to Enter, which builds the
 * first room, speeds up the checks, asks for fresh clan and member data and then gives the join
 * reward. Rooms are made by Build when EnableTab first needs them and are only switched on and off
 * afterwards. The answers come back through OnClanRead and ShowOnline, which may run when the
 * window is already gone, so both look whether it is alive before they touch it.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Emblems;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Company.Clans.Popup.Forms;
using BrindleCove.Game.Company.Clans.Popup.Members;
using BrindleCove.Game.Company.Clans.Popup.Search;
using BrindleCove.Game.Company.Clans.Popup.Shared;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Unlocks;

namespace BrindleCove.Game.Company.Clans.Popup.Home;

/// <summary>The house of the player's clan: talk, neighbours, board. While they are in it, news come soon.</summary>
public sealed class ClanPopup : GamePopup<ClanPopupData>
{
    /// <summary>
    /// Real seconds between the requests for clan data and the join reward, so the wait starts only
    /// after the two frames that Enter lets pass.
    /// </summary>
    private const float SecondsToGift = 0.35f;

    [Inject] private readonly ClanManager _clanManager = null!;
    [Inject] private readonly ClanMessageManager _clanMessageManager = null!;
    [Inject] private readonly ClanHelpManager _clanHelpManager = null!;
    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly RewardGiver _rewardGiver = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>
    /// Indexed by the number of the tab, which is also the value of ClanTab and the place in
    /// ClanHomeTemplates.Rooms. An entry is null until its tab is first chosen.
    /// </summary>
    private readonly ClanPopupTab?[] _rooms = new ClanPopupTab?[ClanHomeTemplates.Rooms.Count];

    public Tabs Tabs { get; set; } = null!; // all of these are set by the template
    public RectTransform Room { get; set; } = null!;
    public ClanEmblem clanEmblem { get; set; } = null!;
    public Label ClanName { get; set; } = null!;
    public Label Description { get; set; } = null!;
    public Label ChatToogleOnlineMemberCountText { get; set; } = null!;
    public VelButton InfoButton { get; set; } = null!;
    public VelButton EditButton { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    public override void OnEscapePressed()
    {
        // The first press closes an open bubble and the next one the window. If the room isn't
        // built yet, the result is null, which isn't true either, so the window closes.
        if (_rooms[Tabs.Chosen]?.CloseMenu() != true) PopupManager.Hide(this);
    }

    public override void OnClose()
    {
        base.OnClose();
        // These periods belong to managers that outlive the window, so they have to be put back
        // here. Nothing is fetched at this moment.
        LookEvery(IMessageManager.UsualCheckPeriod, checkNow: false);
    }

    protected override void OnStart()
    {
        Listen<ClanUpdateSignal>(RefreshUI);
        Listen<ClanLeaveSignal>(OnClanLeave);
        Tabs.Changed.Add(EnableTab);
        InfoButton.Clicked.Add(OnInfoButtonClicked);
        EditButton.Clicked.Add(OnEditButtonClicked);
        // Draws what is cached, so that crest and name needn't wait for the answer that Enter asks
        // for.
        RefreshUI();
        StartRoutine(Enter());
    }

    private void OnInfoButtonClicked() => ShowAbout(clan => new ClanClubInfoPopupData(clan));
    private void OnEditButtonClicked() => ShowAbout(_ => new PopupData(nameof(ClanEditPopup)));

    /// <summary>Unless the clan has gone while this window closes.</summary>
    private void ShowAbout(Func<ClanData, PopupData> write)
    {
        if (_clanManager.CachedClanData is { } clan) PopupManager.Show(write(clan));
    }

    /// <summary>
    /// Keeps the three managers at the same pace. Only the clan managers take checkNow; general
    /// messages are fetched by a separate call in Enter.
    /// </summary>
    private void LookEvery(float seconds, bool checkNow)
    {
        _messageManager.CheckMessagePeriod = seconds;
        _clanMessageManager.SetCheckPeriod(seconds, checkNow);
        _clanHelpManager.SetCheckPeriod(seconds, checkNow);
    }

    /// <summary>The frame stands first, so that no single frame has to build everything.</summary>
    private IEnumerator Enter()
    {
        yield return null;
        // Choosing another tab reaches EnableTab through Tabs.Changed. If the wanted tab is
        // already the chosen one there is no change to rely on, so the room is enabled directly.
        if (Tabs.Chosen == (int)Data.FirstTab) EnableTab(Tabs.Chosen);
        else Tabs.Chosen = (int)Data.FirstTab;
        yield return null;
        if (IsClosing) yield break; // nobody would stop looking so often
        LookEvery(IMessageManager.EagerCheckPeriod, checkNow: true);
        _messageManager.CheckMessages();
        _clanManager.GetActiveClanInfo(OnClanRead);
        // A failed read hands over an empty list, which ShowOnline turns into a dash instead of a
        // number.
        _clanManager.GetMyClanMembers(useCachedData: false, ShowOnline, _ => ShowOnline([]));
        yield return Wait.RealSeconds(SecondsToGift);
        if (!IsClosing) GiveJoinReward();
    }

    /// <summary>
    /// No letter says that the owner has changed the clan, or that it is called otherwise in the player's new language. And the one that
    /// says that they were sent away may be lost.
    /// </summary>
    private void OnClanRead(ClanData? clan)
    {
        // No clan means that the player isn't in one any more. The signal is fired even if this
        // window has gone, because others listen for it too.
        if (clan == null) _signalBus.Fire(new ClanLeaveSignal());
        else if (this.IsAlive()) RefreshUI();
    }

    private void EnableTab(int chosen)
    {
        // A room is built once and kept, so going back to a tab finds it as it was left.
        _rooms[chosen] ??= Build(chosen);
        for (var i = 0; i < _rooms.Length; i++) _rooms[i]?.Object.SetActive(i == chosen);
        SetHelperButtonVisibility();
    }

    private ClanPopupTab Build(int number)
    {
        var room = (ClanPopupTab)ClanHomeTemplates.Rooms[number].Create(Room);
        // Whenever the member list is filled again the count of those online follows it.
        if (room is ClanMyClubTab club) club.Members.Filled.Add(ShowOnline);
        return room;
    }

    private void SetHelperButtonVisibility()
    {
        InfoButton.Object.SetActive(Tabs.Chosen != (int)ClanTab.Board);
        EditButton.Object.SetActive(_clanManager.MayEditClan && Tabs.Chosen == (int)ClanTab.Members);
        // Has to come after both buttons are switched, because the place of the info button
        // depends on whether the edit button is active.
        ClanHomeTemplates.PlaceButtons(InfoButton, EditButton);
    }

    private void RefreshUI()
    {
        // Without a cached clan the window keeps what it shows.
        if (_clanManager.CachedClanData is not { } clan) return;
        ClanPieces.ShowClan(clan, clanEmblem, ClanName, Description);
        SetHelperButtonVisibility();
    }

    /// <param name="members">None if they can't be read.</param>
    private void ShowOnline(IReadOnlyList<ClanMember> members)
    {
        if (!ChatToogleOnlineMemberCountText.IsAlive()) return;
        var (now, me) = (Timestamp.GetServerTimeInSeconds(), _userManager.GetWispAppUID());
        var timeout = _configurationManager.GetIntConfiguration("Clan.Members.OnlineTimeout", 18_000);
        // The player counts in any case. With the default of 18,000 seconds, somebody last active
        // 17,999 seconds ago is still counted and at 18,000 no longer.
        var online = members.Count(member => member.UserId == me || now - member.LastActivityTime < timeout);
        ChatToogleOnlineMemberCountText.Text = members.Count == 0 ? "-"
            : _localizationManager.GetLocalizedString("clan.here", "here", online.ToString(CultureInfo.InvariantCulture));
        // The parent is the capsule, which the template leaves hidden until there is something to
        // say.
        ChatToogleOnlineMemberCountText.Transform.Parent!.Object.SetActive(true);
        SetHelperButtonVisibility();
    }

    /// <summary>
    /// Once in a life. It is noted in the same save in which the coins are promised, and also if there are none: so others know who has had
    /// a clan.
    /// </summary>
    private void GiveJoinReward()
    {
        if (ClanKeys.HasJoinReward(_unlockManager)) return;
        // Noted before anything is given, so that opening the window again finds the mark and
        // stops above.
        ClanKeys.NoteJoinReward(_unlockManager);
        if (_clanHelpManager.JoinReward == 0) return;
        ExchangeData[] coins = [new(ExchangeType.Score, ScoreType.Coin, _clanHelpManager.JoinReward)];
        _rewardGiver.Give(coins, VelLogConstants.CLAN_JOIN, "clan.join.reward.title", isAtOnce: true, comesByItself: true);
    }

    private void OnClanLeave()
    {
        // A window that is already closing must not bring up the popup for finding a clan.
        if (IsClosing) return;
        PopupManager.Hide(this);
        PopupManager.Show(new ClanEnterPopupData(joinTabEnabled: true));
    }
}

/// <summary>
/// The values serve as indices for the tabs, for Rooms and for _rooms, so a new tab needs its place
/// in all of them.
/// </summary>
public enum ClanTab
{
    Chat = 0,
    Members = 1,
    Board = 2,
}

public sealed class ClanPopupData(ClanTab firstTab = ClanTab.Chat) : PopupData(nameof(ClanPopup))
{
    public ClanTab FirstTab => firstTab;
}
