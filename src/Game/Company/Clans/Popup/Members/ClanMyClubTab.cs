/*
 * Runs the tab for the player's own clan: the member list, the join requests behind a toggle, a
 * count of them and the invite button. OnStart hooks up the handlers and then calls Refresh, which
 * decides by rank and join method whether the requests can be reached at all. Clan updates and
 * each later enabling run it again. Answering a request comes back through Requests.Changed, which
 * corrects the count and has the member list look for newcomers.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Shared;

namespace BrindleCove.Game.Company.Clans.Popup.Members;

/// <summary>Who lives in the player's clan, and, for those who may let people in, who would like to.</summary>
public sealed class ClanMyClubTab : ClanPopupTab
{
    [Inject] private readonly ClanManager _clanManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly TooltipComponent _topTooltip = null!;

    private bool _isBuilt;

    public ClanMyClubTabMembers Members { get; set; } = null!; // all of these are set by the template
    public ClanMyClubTabRequests Requests { get; set; } = null!;
    public SceneObject ToggleRow { get; set; } = null!;
    public Toggle MembersToggle { get; set; } = null!;
    public Toggle RequestsToggle { get; set; } = null!;
    public Label RequestCount { get; set; } = null!;

    /// <summary>For whoever lives there alone.</summary>
    public LocalizedLabelUI Remark { get; set; } = null!;
    public VelButton InviteButton { get; set; } = null!;

    protected override DeedMenu? Menu => Members.Menu;

    protected override void OnStart()
    {
        Members.Init(_clanManager.CachedClanData!, peekMode: false);
        // Visibility of the remark hangs on the members, its wording on the requests (see
        // ShowCount). It is added before the first Refresh, so that the first filling isn't
        // missed.
        Members.Filled.Add(members => Remark.Object.SetActive(members.Count == 1));
        Listen<ClanUpdateSignal>(ClanUpdated);
        InviteButton.Clicked.Add(OnInviteButtonPressed);
        RequestsToggle.Changed.Add(ShowView);
        Requests.Changed.Add(OnRequestsChanged);
        Refresh();
        _isBuilt = true;
    }

    protected override void OnEnable()
    {
        // Until OnStart has run to its end nothing is refreshed here; its own Refresh does the
        // first filling.
        if (_isBuilt) Refresh(); // they may have another rank by now
    }

    private void ClanUpdated()
    {
        Refresh();
        // Comes after Refresh, which may just have taken the requests away. A hidden list needs
        // nothing, for it reads anew when it is enabled.
        if (Requests.Object.ActiveInHierarchy) Requests.Refresh();
    }

    private void Refresh()
    {
        var hasToggles = _clanManager.MayAccept && _clanManager.CachedClanData?.JoinMethod != ClanJoinMethods.Open;
        ToggleRow.SetActive(hasToggles);
        ClanMembersTemplates.MakeRoom(Members, hasToggles);
        if (Members.Object.ActiveSelf) Members.Refresh(useCache: true); // else as soon as they are seen again
        if (hasToggles) _clanManager.GetClanJoinRequests(
            requests => ShowCount(requests.Count(request => request.Suits(_clanManager.CachedClanData))), useCachedData: true);
        else
        {
            ShowCount(0);
            // With the row of toggles gone nobody could switch back from the requests by hand.
            MembersToggle.IsOn = true;
        }
    }

    private void ShowView(bool isRequests)
    {
        Requests.Object.SetActive(isRequests);
        Members.Object.SetActive(!isRequests);
        // Refresh passes over a hidden member list, so it has to catch up here.
        if (!isRequests) Members.Refresh(useCache: true);
    }

    private void OnRequestsChanged(int count)
    {
        ShowCount(count);
        Members.LookAgain(); // whoever was let in counts among them at once
    }

    private void ShowCount(int count)
    {
        // The count may arrive from a request that outlived the tab.
        if (!this.IsAlive()) return;
        RequestCount.Transform.Parent!.Object.SetActive(count > 0);
        RequestCount.Text = count.ToString(CultureInfo.InvariantCulture);
        Remark.SetLocalizationTextKey(count > 0 ? "clan.members.knocking" : "clan.members.alone");
    }

    private void OnInviteButtonPressed() =>
        _topTooltip.ShowAt(InviteButton.RectTransform, CopiedWords.CopyInvitation(_localizationManager));
}
