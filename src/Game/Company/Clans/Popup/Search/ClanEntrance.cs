using System.Globalization;
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Company.Clans.Popup.Search;

/// <summary>Takes the player into a clan, or asks there for them.</summary>
public sealed class ClanEntrance
{
    public const string LevelKey = "ui.popup.clanenter.join.item.tween.levelrequirement";

    private const int BadRequest = 400;

    [Inject] private readonly ClanManager _clanManager = null!;
    [Inject] private readonly ClanMessageManager _clanMessageManager = null!;
    [Inject] private readonly ClanWait _clanWait = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IProfileManager _profileManager = null!;

    /// <summary>For the text of <see cref="LevelKey"/>.</summary>
    public static string[] LevelOf(ClanData clan) => ["ClubLevel", clan.RequiredLevel.ToString(CultureInfo.InvariantCulture)];

    /// <summary>The player has come far enough for it.</summary>
    public bool IsOpenAtThisLevel(ClanData clan) => _levelManager.GetLevel() >= clan.RequiredLevel;

    /// <param name="caller">The class that the log names.</param>
    /// <param name="fail">None: the player is told what went wrong, and that is all.</param>
    public void Join(ClanData clan, string caller, Action? done = null, Action? fail = null) => WithName(() =>
    {
        var answer = _clanWait.Begin();
        _clanManager.JoinAClan(clan.Id, member =>
        {
            done?.Invoke();
            _clanMessageManager.Announce(ClanChatMessageTypes.Join, member.UserId, member.CommonData.Name);
            answer.End();
        }, error =>
        {
            fail?.Invoke();
            OnRequestFail(answer, error, caller);
        });
    });

    /// <param name="caller">The class that the log names.</param>
    /// <param name="done">They have asked.</param>
    /// <param name="fail">Told why they haven't. True: the player knows.</param>
    public void Apply(ClanData clan, string caller, Action done, Func<ApiException, bool>? fail = null) => WithName(() =>
    {
        var answer = _clanWait.Begin();
        _clanManager.SendClanJoinRequest(clan.Id, _ =>
        {
            answer.End();
            LogManager.LogAction(VelLogConstants.CLAN_REQUEST_SENT, clan.Id);
            done();
        }, error =>
        {
            answer.End();
            if (fail?.Invoke(error) != true) OnRequestFail(answer, error, caller);
        });
    });

    /// <param name="end">Called in any case: where it fails, the clan may have turned them down meanwhile.</param>
    public void Withdraw(ClanData clan, Action end)
    {
        var answer = _clanWait.Begin();
        if (_clanManager.CachedUserClanJoinRequests.FirstOrDefault(request => request.ClanId == clan.Id) is not { } request)
        {
            Fail(new(BadRequest, ClanApiResponses.NoRequestFound, null));
            return;
        }

        _clanManager.UpdateClanJoinRequest(request, ClanJoinRequestResponseStatus.cancelled, _ =>
        {
            answer.End();
            LogManager.LogAction(VelLogConstants.CLAN_REQUEST_CANCEL, clan.Id);
            end();
        }, Fail);

        void Fail(ApiException error)
        {
            OnRequestFail(answer, error, nameof(ClanJoinTabItem));
            end();
        }
    }

    private void WithName(Action enter) => NameEditPopup.AskFirst(_profileManager, _popupManager, enter);

    /// <summary>If they have a clan already, the list of others is no use to them.</summary>
    private void OnRequestFail(AwaitedAnswer answer, ApiException error, string caller)
    {
        answer.Fail(error);
        if (!error.Says(ClanApiResponses.AlreadyHaveClan)) return;
        SendClanStatusLogs(caller, nameof(OnRequestFail));
        _clanManager.GetActiveClanInfo(
            _ => SendClanStatusLogs(caller, nameof(OnRequestFail) + "_GetActiveClanInfo"), _ =>
                SendClanStatusLogs(caller, nameof(OnRequestFail) + "_GetActiveClanInfo_Error"));
        if (_popupManager.GetActivePopup<ClanEnterPopup>() is { } popup) _popupManager.Hide(popup);
    }

    /// <summary>Game and backend disagree: what the game believes.</summary>
    private void SendClanStatusLogs(string caller, string methodName) => LogManager.sendLogErrorEvent(
        "already-have-clan RestoreError", LogPriority.HIGH, caller, methodName, new Dictionary<string, object?>
        {
            ["ActiveClanId"] = _clanManager.ActiveClanID,
            ["ClanData"] = _clanManager.CachedClanData?.Name,
            ["ClanManagerIsReady"] = _clanManager.IsReady(),
            ["ClanManagerIsOfflineReady"] = _clanManager.IsOfflineReady,
        });
}
