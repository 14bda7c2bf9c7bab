using System.Globalization;
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Clans;

/// <summary>What was last heard of the player's clan and of those who live in it.</summary>
internal sealed class ClanHome(UserManager userManager, DataManager dataManager, SignalBus signalBus)
{
    private ClanHelper? _clanHelper;
    private LastHeard _lastMyClanMemberCheck;

    /// <summary>How often the player has changed clans. What was asked before the last time says nothing of now.</summary>
    private int _moves;

    /// <summary>The last of these moves of which others have heard.</summary>
    private int _toldMove;

    /// <summary>Only once the player has logged in.</summary>
    public ClanHelper Helper => _clanHelper ??= new(userManager.client!);
    public string MyId => userManager.GetWispAppUID();

    /// <summary>None: they have no clan.</summary>
    public ClanData? Clan { get; private set; }

    /// <summary>-1 without a clan.</summary>
    public int ClanId => Clan?.Id ?? -1;

    /// <summary>As the backend wants to read it.</summary>
    public string ClanText => ToText(ClanId);

    /// <summary>The player themselves.</summary>
    public ClanMember? Myself { get; private set; }
    public IReadOnlyList<ClanMember> Members { get; private set; } = [];

    /// <summary>By app user id.</summary>
    public IReadOnlyDictionary<string, WispCommonData> Profiles { get; private set; } = new Dictionary<string, WispCommonData>();

    public static string ToText(int id) => id.ToString(CultureInfo.InvariantCulture);

    /// <summary>The player is no member any more. A clan that its last member has left is gone itself.</summary>
    public static bool SaysOut(ApiException e) => e.Says(ClanApiResponses.MemberNotFound) || e.Says(ClanApiResponses.InvalidClanId);

    public ClanMember? Find(string userId) => Members.FirstOrDefault(member => member.UserId == userId);

    /// <summary>Rank and members belong to the clan, and go with it.</summary>
    public void SetClan(ClanData? clan)
    {
        if (clan?.Id != Clan?.Id)
        {
            _moves++;
            Myself = null;
            SetMembers([], default);
        }
        Clan = clan;
    }

    /// <summary>Others know that the player lives there.</summary>
    public bool IsTold => Clan != null && _toldMove == _moves;

    /// <summary>Others hear now that the player lives there. False if they have already: several answers may find the same clan.</summary>
    public bool NoteTold()
    {
        if (Clan == null || IsTold) return false;
        _toldMove = _moves;
        return true;
    }

    /// <summary>Their profile is the one that lies here: the backend's may be older.</summary>
    public ClanMember SetMyMemberInfo(ClanMember member)
    {
        member.CommonData = dataManager.GetData<WispCommonData>(WispDataConstants.WISPDATA_KEYWORD_COMMON) ?? new();
        return Myself = member;
    }

    /// <param name="callback">Told of none, too.</param>
    public void ReadClan(Action<ClanData?> callback, Action<ApiException>? error)
    {
        var moves = _moves;
        Helper.GetActiveClan(clan => End(clan.id >= 1 ? new ClanData(clan) : null), e =>
        {
            if (e.IsNotFound()) End(null);
            else error?.Invoke(e);
        });

        void End(ClanData? clan)
        {
            if (moves == _moves) SetClan(clan);
            callback(Clan);
        }
    }

    /// <inheritdoc cref="ClanManager.UpdateMyMemberInfo"/>
    public void ReadMyself(Action<ClanMember> callback, Action<ApiException> error)
    {
        if (Clan == null)
        {
            error(ClanManager.NotMember());
            return;
        }

        var clan = ClanId;
        Helper.GetClanMember(ClanText, MyId, member =>
        {
            if (clan == ClanId) callback(SetMyMemberInfo(new(member)));
            else error(ClanManager.NotMember());
        }, e =>
        {
            if (clan == ClanId && SaysOut(e))
            {
                SetClan(null);
                signalBus.Fire(new ClanLeaveSignal());
            }
            error(e);
        });
    }

    /// <param name="useCachedData">What was heard a moment ago will do.</param>
    public void ReadMembers(bool useCachedData, Action<IReadOnlyList<ClanMember>> callback, Action<ApiException> error)
    {
        if (useCachedData && _lastMyClanMemberCheck.IsNew)
        {
            callback(Members);
            return;
        }

        var clan = ClanId;
        ReadMembersOf(clan, members =>
        {
            if (clan == ClanId)
            {
                if (members.FirstOrDefault(member => member.UserId == MyId) is { } myself) SetMyMemberInfo(myself);
                SetMembers(members, LastHeard.Now);
            }
            callback(members);
        }, error);
    }

    /// <summary>The clan service didn't answer. It is asked again until it has told who lives there, or the player has moved on.</summary>
    /// <param name="afterPause">Waits before each try.</param>
    public void ReadMembersLater(Func<GrowingPause, Action, Routine> afterPause)
    {
        var (moves, pause) = (_moves, new GrowingPause());
        Wait();

        void Wait() => afterPause(pause, () =>
        {
            if (moves == _moves && _lastMyClanMemberCheck == default) ReadMembers(useCachedData: false, _ => { }, e =>
            {
                if (e.MayPass()) Wait();
            });
        });
    }

    public void ReadMembersOf(int clanId, Action<IReadOnlyList<ClanMember>> callback, Action<ApiException> error) =>
        Helper.GetClanMembers(ToText(clanId), WispDataConstants.WISPDATA_KEYWORD_COMMON, answer =>
        {
            List<ClanMember> members = [.. (answer.items ?? []).Select(item => new ClanMember(item))];
            foreach (var member in members) signalBus.Fire(new ClanMemberDataUpdateSignal(member.UserId, member.CommonData));
            callback(members);
        }, error);

    /// <summary>The player has let somebody in, sent them away or given them another rank: who asks now hears it from the clan.</summary>
    public void NoteMembersChanged() => _lastMyClanMemberCheck = default;

    private void SetMembers(IReadOnlyList<ClanMember> members, LastHeard heard)
    {
        Members = members;
        Profiles = members.DistinctBy(member => member.UserId).ToDictionary(member => member.UserId, member => member.CommonData);
        _lastMyClanMemberCheck = heard;
    }
}
