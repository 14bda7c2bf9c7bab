/*
 * Fills one card of the list with a clan and offers the one action that is possible there.
 * UpdateContent stores the entry and redraws the card; the buttons are wired once in OnStart and
 * read the clan when they are pressed, so they follow the entry shown at that time. Join and Apply
 * check the player's level first and then leave the work to ClanEntrance. Changed requests go back
 * to the tab, which redraws its cards.
 */
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Company.Clans.Emblems;
using BrindleCove.Game.Company.Clans.Popup.Members;
using BrindleCove.Game.Company.Clans.Popup.Shared;
using BrindleCove.Game.Company.Clans.Search;
using BrindleCove.Game.Company.Profile;

namespace BrindleCove.Game.Company.Clans.Popup.Search;

/// <summary>A clan in the list, and the way into it.</summary>
public sealed class ClanJoinTabItem : Cell<ClanEntry, ClanJoinTab>
{
    [Inject] private readonly ClanManager _clanManager = null!;
    [Inject] private readonly ClanEntrance _clanEntrance = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly TooltipComponent _topTooltip = null!;

    /// <summary>
    /// Everything else here reads the clan through it, so UpdateContent has to come before any
    /// other use.
    /// </summary>
    private ClanEntry _entry = null!; // set by UpdateContent

    public Image Ground { get; set; } = null!; // all of these are set by the template
    public ClanEmblem ClanEmblem { get; set; } = null!;
    public VelButton PeakButton { get; set; } = null!;
    public Avatar Friend { get; set; } = null!;
    public SceneObject LockIcon { get; set; } = null!;
    public Label Name { get; set; } = null!;
    public Label Description { get; set; } = null!;
    public Label MembersText { get; set; } = null!;
    public VelButton JoinButton { get; set; } = null!;
    public VelButton ApplyButton { get; set; } = null!;
    public VelButton CancelButton { get; set; } = null!;
    public SceneObject FullText { get; set; } = null!;

    private ClanData Clan => _entry.Clan;

    public override void UpdateContent(ClanEntry item)
    {
        _entry = item;
        Object.Name = $"Clan {Clan.Name}";
        RefreshClanData();
    }

    protected override void OnStart()
    {
        PeakButton.Clicked.Add(() => _popupManager.Show(new ClanPeakPopupData(Clan)));
        JoinButton.Clicked.Add(Join);
        ApplyButton.Clicked.Add(Apply);
        // Withdraw calls back on success and on failure, so the cards are redrawn either way.
        CancelButton.Clicked.Add(() => _clanEntrance.Withdraw(Clan, Context.ShowRequests));
    }

    private void RefreshClanData()
    {
        Ground.Sprite = Pictures.Ui(Clan.IsFull ? "inset" : "card");
        ClanPieces.ShowClan(Clan, ClanEmblem, Name, Description);
        MembersText.Text = ClanPieces.CountText(Clan.MemberCount);
        MembersText.Color = Clan.IsFull ? Ink.Lacking : Ink.Paper;
        Friend.Object.SetActive(_entry.Friend != null);
        // Without a friend the face is only hidden and keeps whom it showed before.
        if (_entry.Friend != null) Friend.Init(_entry.Friend.Id);
        LockIcon.SetActive(Clan.JoinMethod != ClanJoinMethods.Open);
        // Set on each update, because the lock's place depends on whether this entry has a friend.
        ClanSearchTemplates.PlaceLock(LockIcon, isBesideFriend: _entry.Friend != null);
        ShowButton();
    }

    /// <summary>
    /// Just one of the four is visible. Full comes first and hides the rest, even where the player
    /// has asked. Otherwise an open clan shows Join, and any other shows Cancel after a request and
    /// Apply before one.
    /// </summary>
    private void ShowButton()
    {
        var isOpen = Clan.JoinMethod == ClanJoinMethods.Open;
        // Looks only at the cached requests and asks nobody. ClanJoinTab fetches them when it
        // starts and redraws the cards when they come.
        var hasAsked = _clanManager.CachedUserClanJoinRequests.Any(request => request.ClanId == Clan.Id);
        FullText.SetActive(Clan.IsFull);
        JoinButton.Object.SetActive(!Clan.IsFull && isOpen);
        CancelButton.Object.SetActive(!Clan.IsFull && !isOpen && hasAsked);
        ApplyButton.Object.SetActive(!Clan.IsFull && !isOpen && !hasAsked);
    }

    private void Join()
    {
        // Needs no callbacks: ClanEnterPopup closes itself on ClanJoinSignal, and ClanEntrance
        // reports a failure.
        if (HasLevel(JoinButton)) _clanEntrance.Join(Clan, nameof(ClanJoinTabItem));
    }

    private void Apply()
    {
        // The cards are redrawn after a failure, too. False means that the player has not been
        // told yet, so ClanEntrance goes on to report the error; true would keep it silent.
        if (HasLevel(ApplyButton)) _clanEntrance.Apply(Clan, nameof(ClanJoinTabItem), Context.ShowRequests, _ =>
        {
            Context.ShowRequests();
            return false;
        });
    }

    /// <summary>Otherwise it says which level they need.</summary>
    private bool HasLevel(VelButton button)
    {
        // The required level itself is enough: for a clan that asks for 20, a player at 20 gets
        // in, and one at 19 sees the tooltip without any request being sent.
        if (_clanEntrance.IsOpenAtThisLevel(Clan)) return true;
        PlayLevelRequirementTween(button);
        return false;
    }

    private void PlayLevelRequirementTween(VelButton button) => _topTooltip.ShowAt(
        button.RectTransform, _localizationManager.GetLocalizedString(ClanEntrance.LevelKey, ClanEntrance.LevelOf(Clan)));
}
