using BrindleCove.Framework.Backend.Services.ClanService;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Company.Clans;

/// <summary>Somebody wants to become a member of a clan.</summary>
public sealed class ClanJoinRequest(ClanRequest request)
{
    public int Id => request.id!.Value;
    public int ClanId => request.clanId!.Value;

    /// <summary>Who asks.</summary>
    public string UserId => request.userId ?? "";

    /// <summary>Seconds of the server.</summary>
    public long CreateTime => request.createTime!.Value;
    public int Status => request.status!.Value;

    /// <summary>The profile of who asks. Only for those who decide.</summary>
    public WispCommonData? Data { get; set; }

    /// <summary>The clan they have asked. Only for themselves.</summary>
    public ClanData? ClanData { get; set; }

    /// <summary>Who asks has the level that this clan asks for by now: it may have become choosier.</summary>
    public bool Suits(ClanData? clan) => Data is not { Level: > 0 } profile || profile.Level >= (clan?.RequiredLevel ?? 0);
}
