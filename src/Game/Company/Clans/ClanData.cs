using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Services.ClanService;
using BrindleCove.Game.Company.Clans.Emblems;

namespace BrindleCove.Game.Company.Clans;

/// <summary>A clan. It reads and changes what the service has said about it.</summary>
public sealed class ClanData(Clan responseData)
{
    public int Id => responseData.id!.Value;
    public string? Name { get => responseData.name; set => responseData.name = value; }
    public string? Description { get => responseData.description; set => responseData.description = value; }
    public string? Country { get => responseData.country; set => responseData.country = value; }
    public string? Language { get => responseData.language; set => responseData.language = value; }

    /// <exception cref="InvalidOperationException">The service says something that this game doesn't know.</exception>
    public ClanJoinMethods JoinMethod
    {
        get => (responseData.howToJoin ?? "").ToClanJoinEnum();
        set => responseData.howToJoin = value.ToClanJoinString();
    }

    /// <summary>What a new member must have, by <see cref="ClanRequirementType"/>.</summary>
    public Dictionary<string, int>? Requirements { get => responseData.requirements; set => responseData.requirements = value; }

    /// <summary>The least level of a new member; 0 if there is none.</summary>
    public int RequiredLevel => Requirements?.GetValueOrDefault(ClanRequirementType.Level.ToRequirementString()) ?? 0;

    public int SeasonalScore { get => responseData.score ?? 0; set => responseData.score = value; }
    public int TotalScore { get => responseData.totalScore ?? 0; set => responseData.totalScore = value; }
    public int MemberCount => responseData.memberCount ?? 0;
    public bool IsFull => MemberCount >= ClanConstants.MaxUserCount;

    /// <summary>In this device's time zone; 1970 if nothing has ever happened.</summary>
    public DateTime LastActivity => ToDate(responseData.lastActivityTime);

    /// <inheritdoc cref="LastActivity"/>
    public DateTime LastSocialActivity => ToDate(responseData.lastSocialActivityTime);
    public int LeagueId => responseData.leagueId ?? 0;

    public void SetEmblem(BaseClanEmblemData emblem) => responseData.emblem = emblem.Serialize();

    public T GetEmblem<T>() where T : BaseClanEmblemData, new()
    {
        var emblem = new T();
        emblem.Deserialize(responseData.emblem);
        return emblem;
    }

    public ClanUpdate ToClanRequest() => new()
    {
        country = Country,
        description = Description,
        emblem = responseData.emblem,
        howToJoin = responseData.howToJoin,
        language = Language,
        name = Name,
        requirements = Requirements,
    };

    private static DateTime ToDate(long? seconds) =>
        seconds is { } time ? TimeUtils.SecondsToLocalDateTime(time) : DateTime.UnixEpoch;

    /// <summary>The same clan, whichever answer told of it.</summary>
    public sealed class IdEqualityComparer : IEqualityComparer<ClanData>
    {
        public bool Equals(ClanData? one, ClanData? other) => one?.Id == other?.Id;
        public int GetHashCode(ClanData clan) => clan.Id;
    }
}

public enum ClanRequirementType
{
    Level = 0,
}

/// <summary>What a gift to a whole clan is worth. Nothing brings any yet.</summary>
public enum ClanGiftTypes
{
    Gold = 0,
    Silver = 1,
    Bronze = 2,
}

public static class ClanRequirementTypeExtensions
{
    /// <summary>The key in <see cref="ClanData.Requirements"/>.</summary>
    public static string ToRequirementString(this ClanRequirementType type) => type.ToString().ToLowerInvariant();
}
