using System.Collections;
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Services.ClanService;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Company;
using MemberModel = BrindleCove.Framework.Backend.Services.ClanService.ClanMember;

namespace BrindleCove.Game.Company.Clans;

/// <summary>
/// The player's clan: which one it is, who is in it, and what they do there. Answers come at once or later. Nobody waits for it: without
/// the clan service the game goes on, and this asks for it less and less often.
/// </summary>
public sealed class ClanManager : Manager, IMessageSubscriber
{
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IMemberAccessController _memberAccessController = null!;
    [Inject] private readonly IClanJoinController _clanJoinController = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly CompanySwitch _companySwitch = null!;

    private readonly GrowingPause _pause = new();
    private ClanHome _home = null!; // these four by OnCreate
    private ClanRequests _requests = null!;
    private ClanStaff _staff = null!;
    private ClanNotices _notices = null!;
    private Routine? _nextTry;
    private bool _decreaseClanScore = true;

    /// <summary>The game began without a connection, and nothing is known of the clan yet.</summary>
    public bool IsOfflineReady { get; private set; }

    /// <summary>-1 without a clan.</summary>
    public int ActiveClanID => _home.ClanId;
    public bool HasClan => _home.Clan != null;

    /// <summary>None: they have no clan.</summary>
    public ClanData? CachedClanData => _home.Clan;
    public IReadOnlyList<ClanMember> CachedMyClanMembers => _home.Members;

    /// <summary>Profiles of the members by app user id.</summary>
    public IReadOnlyDictionary<string, WispCommonData> CachedMyClanMemberCommonData => _home.Profiles;
    public IReadOnlyList<ClanJoinRequest> CachedClanJoinRequests => _requests.OfClan.Items;
    public bool AreClanJoinRequestsOutOfReach => _requests.OfClan.HasFailed;

    /// <summary>Where the player themselves has asked to join.</summary>
    public IReadOnlyList<ClanJoinRequest> CachedUserClanJoinRequests => _requests.OfUser.Items;
    public bool IsOwnerOfActiveClan => _home.Myself?.Type == ClanMemberType.Owner;
    public bool MayAccept => _staff.MayAccept;
    public bool MayEditClan => _staff.MayEditClan;

    public override bool MayWaitForConnection => true;

    protected override bool IsUseAssetLoader => false;

    private bool IsLoggedIn => _userManager.PelkoStatus == PelkoStatus.Online;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_connectionManager, _userManager, _messageManager, _dataManager, _configurationManager, _remoteConfig];

    /// <summary>Also without a connection. Those who need the clan itself look at the <see cref="ServiceState"/>.</summary>
    public override bool IsReady() => base.IsReady() || IsOfflineReady;

    /// <summary>There are clans at all.</summary>
    public bool IsEnabledInWisp() => ClanKeys.IsActive(_userManager, _remoteConfig);

    public bool IsOnline() => IsLoggedIn && _connectionManager.InternetStatus == InternetReachability.Internet && !IsOfflineReady;

    /// <summary>The level from which a player sees clans.</summary>
    public int GetClanMinLevel() => ClanKeys.MinLevel(_configurationManager);

    /// <inheritdoc cref="CachedClanData"/>
    public ClanData? GetActiveClanInfo() => _home.Clan;
    public bool IsMyClan(ClanData clanData) => _home.Clan?.Id == clanData.Id;

    /// <summary>The player themselves, as they look now.</summary>
    public ClanMember? GetActiveClanMemberInfo() => _home.Myself is { } myself ? _home.SetMyMemberInfo(myself) : null;

    public string GetClanMemberName(string userId, string defaultText) => _home.Profiles.GetValueOrDefault(userId)?.Name ?? defaultText;

    /// <summary>Why nothing can be done in the clan now; none if it can.</summary>
    public ApiException? FindObstacle() => !IsOnline() ? ApiException.NoConnection() : HasClan ? null : NotMember();

    /// <summary>Asks which clan is the player's.</summary>
    /// <param name="callback">Told of none, too.</param>
    public void GetActiveClanInfo(Action<ClanData?> callback, Action<ApiException>? error = null) => _home.ReadClan(callback, error);

    /// <summary>Of any clan.</summary>
    public void GetClanMembers(int clanId, Action<IReadOnlyList<ClanMember>> callback, Action<ApiException> error) =>
        _home.ReadMembersOf(clanId, callback, error);

    /// <param name="useCachedData">What was heard a moment ago will do.</param>
    public void GetMyClanMembers(bool useCachedData, Action<IReadOnlyList<ClanMember>> callback, Action<ApiException> error) =>
        _home.ReadMembers(useCachedData, callback, error);

    /// <summary>Asks for the player's own rank. Whoever is no member any more leaves the clan here, too.</summary>
    public void UpdateMyMemberInfo(Action<ClanMember> callback, Action<ApiException> error) => _home.ReadMyself(callback, error);

    /// <summary>A new clan, with the player as its owner.</summary>
    public void CreateClan(
        string name, string description, ClanJoinMethods joinMethod, string country, string language, string emblem,
        Dictionary<string, int> requirements, Action<ClanData> callback, Action<ApiException> error)
    {
        if (!_clanJoinController.CanICreate()) error(TooManyChanges());
        else _home.Helper.CreateClan(name, description, joinMethod, country, language, emblem, requirements, clan =>
        {
            var (founded, now) = (new ClanData(clan), Timestamp.GetServerTimeInSeconds());
            _home.SetClan(founded);
            _home.SetMyMemberInfo(new(new MemberModel
            {
                clanId = clan.id,
                userId = _home.MyId,
                type = (int)ClanMemberType.Owner,
                joinTime = now,
                lastActivityTime = now
            }));
            MoveIn(VelLogReason.CLAN_CREATE, () => callback(founded));
        }, e => Refuse(e, error));
    }

    /// <inheritdoc cref="UpdateClan(int, ClanUpdate, Action{ClanData}, Action{ApiException})"/>
    public void UpdateClan(ClanData clanData, Action<ClanData> callback, Action<ApiException> error) =>
        UpdateClan(clanData.Id, clanData.ToClanRequest(), callback, error);

    /// <summary>Changes the player's clan.</summary>
    public void UpdateClan(int clanId, ClanUpdate clanRequest, Action<ClanData> callback, Action<ApiException> error)
    {
        if (_home.Clan?.Id != clanId || !MayEditClan) error(ClanStaff.Forbid(nameof(UpdateClan)));
        else _home.Helper.UpdateClan(_home.ClanText, clanRequest, clan =>
        {
            var changed = new ClanData(clan);
            if (IsMyClan(changed)) // they may have left it since
            {
                _home.SetClan(changed);
                _signalBus.Fire(new ClanUpdateSignal(changed));
            }
            callback(changed);
        }, error);
    }

    /// <summary>Into a clan that is open to all.</summary>
    /// <param name="error">Also called if they are in it now, but nothing more can be learnt yet. The signal comes later then.</param>
    public void JoinAClan(int clanId, Action<ClanMember> callback, Action<ApiException> error)
    {
        if (!_clanJoinController.CanIJoin()) error(TooManyChanges());
        else _home.Helper.JoinAClan(ClanHome.ToText(clanId), member => GetActiveClanInfo(clan =>
        {
            if (clan == null)
            {
                error(NotMember());
                return;
            }
            var myself = _home.SetMyMemberInfo(new(member));
            MoveIn(VelLogReason.CLAN_JOIN, () => callback(myself));
        }, e =>
        {
            StartRoutine(LearnOfNewClan());
            error(e);
        }), e => Refuse(e, error));
    }

    public void LeaveClan(Action callback, Action<ApiException> error)
    {
        _home.Helper.RemoveClanMember(_home.ClanText, _home.MyId, _decreaseClanScore, _ => End(), e =>
        {
            // They were out already: a first answer got lost, or somebody has sent them away.
            if (ClanHome.SaysOut(e))
            {
                End();
                return;
            }
            if (e.MayPass()) AskWhetherMember(ActiveClanID, new());
            error(e);
        });

        void End()
        {
            LogManager.LogAction(VelLogReason.CLAN_LEAVE, ActiveClanID);
            _home.SetClan(null);
            GetMyClanJoinRequests(_ =>
            {
                callback();
                if (!HasClan) _signalBus.Fire(new ClanLeaveSignal()); // they may have another one by now, of which all have heard
            }, useCachedData: false);
        }
    }

    /// <summary>Lets somebody in who has asked.</summary>
    /// <param name="addMessage">For them.</param>
    /// <param name="callback">None if the backend has said nothing of them.</param>
    public void AddMember(string userId, string addMessage, Action<ClanMember?> callback, Action<ApiException> error) =>
        _staff.Add(userId, addMessage, member => GetClanJoinRequests(_ => callback(member), useCachedData: false), error);

    /// <param name="removeMessage">For them.</param>
    public void RemoveMember(string userId, string removeMessage, Action callback, Action<ApiException> error) =>
        _staff.Remove(userId, removeMessage, _decreaseClanScore, callback, error);

    /// <summary>Gives a member another rank.</summary>
    /// <param name="updateMessage">For them.</param>
    /// <param name="callback">None if the backend has said nothing of them.</param>
    public void UpdateClanMemberType(
        string userId, string updateMessage, ClanMemberType type, Action<ClanMember?> callback, Action<ApiException> error) =>
        _staff.SetRank(userId, updateMessage, type, callback, error);

    public void UpdateClanMemberPhase(string userId, int phase, Action<ClanMember> callback, Action<ApiException> error) =>
        _home.Helper.UpdateClanMemberPhase(_home.ClanText, userId, phase, member => callback(new(member)), error);

    /// <summary>Who wants to join the player's clan. None, too, if they may not decide that or if nobody can be asked.</summary>
    /// <param name="useCachedData">What was heard a moment ago will do.</param>
    public void GetClanJoinRequests(Action<IReadOnlyList<ClanJoinRequest>> callback, bool useCachedData)
    {
        if (_staff.MayAccept) _requests.OfClan.Get(callback, useCachedData);
        else callback([]);
    }

    /// <summary>Where the player has asked to join, each with its clan. None, too, if nobody can be asked.</summary>
    /// <param name="useCachedData">What was heard a moment ago will do.</param>
    public void GetMyClanJoinRequests(Action<IReadOnlyList<ClanJoinRequest>> callback, bool useCachedData) =>
        _requests.OfUser.Get(callback, useCachedData);

    /// <summary>Asks a clan to let the player in. They have five open requests at most: the first is taken back for a sixth.</summary>
    public void SendClanJoinRequest(int clanId, Action<ClanJoinRequest> callback, Action<ApiException> error)
    {
        if (_clanJoinController.CanISendJoinRequest()) _requests.Send(clanId, callback, e => Refuse(e, error));
        else error(TooManyChanges());
    }

    /// <summary>Takes back a request of the player, or turns somebody down. <see cref="AddMember"/> lets them in.</summary>
    public void UpdateClanJoinRequest(
        ClanJoinRequest request, ClanJoinRequestResponseStatus status, Action<ClanJoinRequest> callback, Action<ApiException> error) =>
        _requests.Close(request, status, callback, error);

    /// <summary>Something happens in the clan.</summary>
    public void UpdateLastActivityTime() => _home.Helper.TouchClan(_home.ClanText, isSocial: false);

    /// <summary>Members do something for each other.</summary>
    public void UpdateSocialLastActivityTime() => _home.Helper.TouchClan(_home.ClanText, isSocial: true);

    internal static ApiException NotMember() => new(ClanStaff.Refused, ClanApiResponses.NotMember, null);

    /// <summary>They have been in too many clans today.</summary>
    internal static ApiException TooManyChanges() => new(ClanStaff.Refused, ClanApiResponses.TooManyClanChange, null);

    internal Routine AfterPause(GrowingPause pause, Action act) => StartRoutine(ActAfterPause(pause, act));

    /// <summary>
    /// The player has a clan that nobody here has heard of. Who lives there is read first; if it can't be, later.
    /// </summary>
    /// <param name="reason">None: an answer got lost. Whoever owns the clan has founded it then.</param>
    /// <param name="callback">Called before others hear of it.</param>
    internal void MoveIn(VelLogReason? reason = null, Action? callback = null)
    {
        _requests.OfClan.Forget();
        GetMyClanMembers(useCachedData: false, _ => End(), _ =>
        {
            End();
            _home.ReadMembersLater(AfterPause);
        });

        void End()
        {
            callback?.Invoke();
            if (_home.Clan is not { } clan || !_home.NoteTold()) return;
            _companySwitch.NoteClub();
            var how = reason ?? (IsOwnerOfActiveClan ? VelLogReason.CLAN_CREATE : VelLogReason.CLAN_JOIN);
            _signalBus.Fire(new ClanJoinSignal(clan, how));
            LogManager.LogAction(how, clan.Id);
        }
    }

    public void MessageArrived(IReadOnlyList<WispMessageInfo> messageList) => _notices.Read(messageList);

    public override void Dispose()
    {
        _userManager.OnWispConnect -= InnerInit;
        _messageManager.RemoveDelegate(this);
        base.Dispose();
    }

    protected override void OnCreate()
    {
        _home = new(_userManager, _dataManager, _signalBus);
        _requests = new(_home);
        _staff = new(_home, _memberAccessController, _messageManager);
        _notices = new(this, _home, _signalBus);
    }

    protected override IEnumerator InitializeManager()
    {
        if (!IsEnabledInWisp())
        {
            SetState(ServiceState.Disabled);
            yield break;
        }

        if (IsLoggedIn) InnerInit();
        else
        {
            IsOfflineReady = true;
            _userManager.OnWispConnect += InnerInit;
        }
    }

    private void InnerInit()
    {
        _userManager.OnWispConnect -= InnerInit;
        _nextTry?.Stop();
        _nextTry = null;
        if (!IsEnabledInWisp())
        {
            IsOfflineReady = false;
            SetState(ServiceState.Disabled);
            return;
        }

        _decreaseClanScore = ClanKeys.DecreasesScore(_userManager);
        var lettersBefore = GetNotices().ToList();
        GetActiveClanInfo(clan =>
        {
            if (clan == null) GetMyClanJoinRequests(_ => EndStart(lettersBefore), useCachedData: false);
            else GetMyClanMembers(useCachedData: false, _ => EndStart(lettersBefore), _ => RetryInit());
        }, _ => RetryInit());
    }

    private void RetryInit()
    {
        _userManager.OnWispConnect += InnerInit;
        if (IsLoggedIn) _nextTry = AfterPause(_pause, () =>
        {
            if (IsLoggedIn) InnerInit();
        });
    }

    private static IEnumerator ActAfterPause(GrowingPause pause, Action act)
    {
        yield return Wait.RealSeconds(pause.Next());
        act();
    }

    private IReadOnlyList<WispMessageInfo> GetNotices() => _messageManager.GetMessages(WispMessageType.ClanSystemMessage);

    /// <param name="lettersBefore">They had come before anybody asked for the clan.</param>
    private void EndStart(List<WispMessageInfo> lettersBefore)
    {
        IsOfflineReady = false;
        if (_home.NoteTold()) _companySwitch.NoteClub(); // the others start now, and find it
        SetManagerReady();
        _notices.Begin(lettersBefore, GetNotices());
        _messageManager.AddDelegate(this);
        _signalBus.Fire(new ClanAreaRefreshNotificationTriggerSignal());
    }

    /// <summary>The backend has let the player in, or may have, and then it stopped answering.</summary>
    private IEnumerator LearnOfNewClan()
    {
        var (pause, isKnown) = (new GrowingPause(), false);
        while (true)
        {
            yield return Wait.RealSeconds(pause.Next());
            if (isKnown || _home.IsTold) yield break;
            if (IsOnline()) GetActiveClanInfo(clan =>
            {
                isKnown = true;
                if (clan != null) MoveIn();
            });
        }
    }

    /// <summary>They may have left that clan without having heard so.</summary>
    private void AskWhetherMember(int clan, GrowingPause pause) => AfterPause(pause, () =>
    {
        if (clan == ActiveClanID) UpdateMyMemberInfo(_ => { }, e =>
        {
            if (e.MayPass()) AskWhetherMember(clan, pause);
        });
    });

    /// <summary>Whoever hears that they have a clan, or neither yes nor no, may have one that they don't know of.</summary>
    private void Refuse(ApiException e, Action<ApiException> error)
    {
        if (e.MayPass()) StartRoutine(LearnOfNewClan());
        else if (!HasClan && e.Says(ClanApiResponses.AlreadyHaveClan)) GetActiveClanInfo(clan =>
        {
            if (clan != null) MoveIn();
        });
        error(e);
    }
}
