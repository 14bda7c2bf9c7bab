using BrindleCove.Framework.Backend.Services.ClanService;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Company.Profile;
using MemberModel = BrindleCove.Framework.Backend.Services.ClanService.ClanMember;

namespace BrindleCove.Game.Company.Clans;

public enum ClanMemberType
{
    Owner = 1,
    User = 2,
    Moderator = 3,
}

/// <summary>Somebody in a clan.</summary>
public sealed class ClanMember
{
    private readonly MemberModel _responseData;

    public ClanMember(MemberModel model) => _responseData = model;

    public ClanMember(ClanMembersResponseItems item) : this(item.member ?? new()) => CommonData = PlayerLook.Read(item.data);

    /// <summary>Their public profile; empty if only their rank was asked for.</summary>
    public WispCommonData CommonData { get; set; } = new();

    public int ClanId => _responseData.clanId ?? -1;

    /// <summary>Their app user id.</summary>
    public string UserId => _responseData.userId ?? "";
    public ClanMemberType Type => (ClanMemberType)(_responseData.type ?? (int)ClanMemberType.User);

    /// <summary>Seconds of the server, like <see cref="LastActivityTime"/>; 0 if unknown.</summary>
    public long JoinTime => _responseData.joinTime ?? 0;
    public long LastActivityTime => _responseData.lastActivityTime ?? 0;
    public int SeasonalScore { get => _responseData.score ?? 0; set => _responseData.score = value; }
    public int EventScore { get; private set; }
    public int Phase => _responseData.phase!.Value;

    /// <summary>How often they have helped lately. Set by whoever sorts members by it.</summary>
    public int LocalHelpPoint { get; set; }

    public void SetEventScore(int? score) => EventScore = score ?? 0;
}
