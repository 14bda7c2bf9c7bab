/*
 * Shows the requests to join the player's clan as rows and lets each be accepted or declined.
 * Enabling the list or calling Refresh clears it and asks for the requests; Fill makes a row for
 * each one that suits the clan and rejects the others unasked. A row sends the player's answer
 * itself, slides out and then hands itself to Remove. The rows under Scroll.Content are the only
 * record of how many are left, and Changed passes that number on.
 */
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Game.Company.Clans.Popup.Shared;
using BrindleCove.Game.Company.Profile;

namespace BrindleCove.Game.Company.Clans.Popup.Members;

/// <summary>Who would like to live here, too.</summary>
public sealed class ClanMyClubTabRequests : Component
{
    [Inject] private readonly ClanManager _clanManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private int _requestIndex;

    public ScrollView Scroll { get; set; } = null!; // all three are set by the template
    public SceneObject Loading { get; set; } = null!;

    /// <summary>Why there is nobody.</summary>
    public LocalizedLabelUI Remark { get; set; } = null!;

    /// <summary>Told how many are left.</summary>
    public CallList<int> Changed { get; } = new();

    public void Refresh()
    {
        // Only the latest Refresh may fill the list. If a second one starts before the first is
        // answered, the index goes from 1 to 2 and the answer holding 1 is dropped; otherwise rows
        // would appear twice.
        var index = ++_requestIndex;
        Clear();
        Remark.Object.SetActive(false);
        Loading.SetActive(true);
        _clanManager.GetClanJoinRequests(requests =>
        {
            if (this.IsAlive() && index == _requestIndex) Fill(requests);
        }, useCachedData: true);
    }

    /// <summary>It was answered.</summary>
    public void Remove(ClanMemberRequestItem row)
    {
        // The row must be gone before the counting, since TellCount counts the children. Of three
        // rows, two are reported.
        row.Object.DestroyNow();
        TellCount();
    }

    protected override void OnEnable() => Refresh();

    private void Fill(IReadOnlyList<ClanJoinRequest> requests)
    {
        Loading.SetActive(false);
        Remark.SetLocalizationTextKey(_clanManager.AreClanJoinRequestsOutOfReach ? "clan.members.offline" : "clan.members.nobody");
        // What doesn't suit gets no row: of five requests with three suitable ones, three are
        // shown and counted, and two go to RejectAll.
        var rows = requests.Where(request => request.Suits(_clanManager.CachedClanData)).ToList();
        foreach (var request in rows)
        {
            // A profile that came with the request is passed on by signal; without one there is
            // nothing to tell.
            if (request.Data != null) _signalBus.Fire(new ClanMemberDataUpdateSignal(request.UserId, request.Data));
            ClanMembersTemplates.Request.Create(Scroll.Content).Init(request, this);
        }
        if (rows.Count < requests.Count) RejectAll(requests.Except(rows));
        TellCount();
    }

    private void TellCount()
    {
        var count = Scroll.Content.Children.Count;
        Remark.Object.SetActive(count == 0);
        Changed.Invoke(count);
    }

    /// <summary>
    /// The rejections are gathered between startBatch and sendBatchAsync, so they leave together.
    /// The answers are ignored: no row stands for these requests, and the player hasn't asked for
    /// anything.
    /// </summary>
    private void RejectAll(IEnumerable<ClanJoinRequest> requests)
    {
        _userManager.client!.startBatch();
        foreach (var request in requests)
            _clanManager.UpdateClanJoinRequest(request, ClanJoinRequestResponseStatus.rejected, _ => { }, _ => { });
        _userManager.client.sendBatchAsync(() => { }, _ => { });
    }

    private void Clear()
    {
        // Copied first, because destroying a row changes the very collection that is being walked
        // through.
        foreach (var row in Scroll.Content.Children.ToArray()) row.Object.DestroyNow();
    }
}

/// <summary>Somebody waits at the door.</summary>
public sealed class ClanMemberRequestItem : Component
{
    private const float SlideSeconds = 0.25f;

    [Inject] private readonly ClanManager _clanManager = null!;
    [Inject] private readonly ClanMessageManager _clanMessageManager = null!;
    [Inject] private readonly ClanWait _clanWait = null!;
    [Inject] private readonly MemberNames _memberNames = null!;

    private ClanJoinRequest _request = null!; // both are set by Init
    private ClanMyClubTabRequests _list = null!;

    public RectTransform Content { get; set; } = null!; // all of these are set by the template
    public Avatar Avatar { get; set; } = null!;
    public Label Name { get; set; } = null!;
    public Label Level { get; set; } = null!;
    public VelButton AcceptButton { get; set; } = null!;
    public VelButton DeclineButton { get; set; } = null!;

    /// <summary>
    /// To be called once for a new row: it adds the click handlers, and a second call would add
    /// them again.
    /// </summary>
    public void Init(ClanJoinRequest request, ClanMyClubTabRequests list)
    {
        (_request, _list) = (request, list);
        Avatar.Init(request.UserId);
        Name.Text = _memberNames.Show(request.Data?.Name);
        // A missing profile and a level of 0 both give "-".
        Level.Text = request.Data is { Level: > 0 } profile ? PlayerLook.LevelOf(profile) : "-"; // their profile couldn't be read
        AcceptButton.Clicked.Add(Accept);
        DeclineButton.Clicked.Add(Decline);
    }

    private void Accept()
    {
        var answer = _clanWait.Begin();
        _clanManager.AddMember(_request.UserId, "", _ =>
        {
            // Needs only the request, not the row, so the clan hears of the newcomer even if the
            // list was refilled or closed while the answer was under way.
            _clanMessageManager.Announce(ClanChatMessageTypes.Join, _request.UserId, _request.Data?.Name);
            answer.End();
            LogManager.LogAction(VelLogConstants.CLAN_REQUEST_ACCEPT);
            Leave();
        }, error =>
        {
            answer.Fail(error);
            // The error is shown in any case, but only a request that no longer exists takes its
            // row along. After other errors the row stays and can be tried again.
            if (error.Says(ClanApiResponses.NoRequestFound)) Leave(); // or else they still wait
        });
    }

    private void Decline()
    {
        var answer = _clanWait.Begin();
        _clanManager.UpdateClanJoinRequest(_request, ClanJoinRequestResponseStatus.rejected, _ =>
        {
            LogManager.LogAction(VelLogConstants.CLAN_REQUEST_DENY);
            End();
        }, error =>
        {
            // The request is gone, which is what declining was for, so this counts as success and
            // shows no error.
            if (error.Says(ClanApiResponses.NoRequestFound)) End(); // somebody else has answered them
            else answer.Fail(error);
        });

        void End()
        {
            answer.End();
            Leave();
        }
    }

    private void Leave()
    {
        // A Refresh may have destroyed the row while its answer was awaited.
        if (!this.IsAlive()) return;
        (AcceptButton.Interactable, DeclineButton.Interactable) = (false, false);
        // The buttons are off during the slide, so no second answer can be sent. The target lies
        // 1.1 widths to the side, for a width of 400 at 440, and only on arrival is the row
        // removed and the count lowered.
        Content.AnchorTo(new(Content.Rect.Width * 1.1f, 0), SlideSeconds).Eased(Ease.InQuad).On(this).OnComplete(() => _list.Remove(this));
    }
}
