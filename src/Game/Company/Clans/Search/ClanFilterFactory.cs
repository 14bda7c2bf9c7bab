/*
 * Builds the filters and sort orders that clan searches send, turning enum members into the field
 * names and operator words of the request. CreateFilter is the one place where a filter is made;
 * the ready-made ones and Members go through it. Static fields are set in the order in which they
 * are written, so the operator table must stay above the filters, or they would find it null while
 * the class loads.
 */
using System.Globalization;
using System.Text.Json;
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Services.ClanService;

namespace BrindleCove.Game.Company.Clans.Search;

/// <summary>By what clans can be searched and sorted.</summary>
public enum ClanCompareableParameters
{
    Country = 0,
    Name = 1,
    Score = 2,
    Language = 3,
    HowToJoin = 4,
    MemberCount = 5,
    LastActivityTime = 6,
    LastSocialActivityTime = 7,
}

public enum ClanCompareOperations
{
    Equals = 0,
    LessThan = 1,
    GreaterThan = 2,
    Contains = 3,
    NotEquals = 4,
}

/// <summary>Says in the backend's words which clans are wanted.</summary>
public static class ClanFilterFactory
{
    private const int SmallGroup = 5;
    private const int BigGroup = 15;

    // The filters below are made with it.
    private static readonly Dictionary<ClanCompareOperations, string> ops = new()
    {
        [ClanCompareOperations.Equals] = "eq",
        [ClanCompareOperations.LessThan] = "lt",
        [ClanCompareOperations.GreaterThan] = "gt",
        [ClanCompareOperations.Contains] = "contains",
        [ClanCompareOperations.NotEquals] = "ne",
    };

    public static readonly ClanFilterItem Open =
        CreateFilter(ClanCompareableParameters.HowToJoin, ClanCompareOperations.Equals, ClanJoinMethods.Open.ToClanJoinString());

    public static readonly ClanFilterItem Request =
        CreateFilter(ClanCompareableParameters.HowToJoin, ClanCompareOperations.Equals, ClanJoinMethods.ByRequest.ToClanJoinString());

    public static readonly ClanFilterItem LessThan15 = Members(ClanCompareOperations.LessThan, BigGroup);
    /// <summary>
    /// The bound is ClanConstants.MaxUserCount, whatever number the name says: these are clans with
    /// room for at least one more.
    /// </summary>
    public static readonly ClanFilterItem LessThan30 = Members(ClanCompareOperations.LessThan, ClanConstants.MaxUserCount);
    /// <summary>
    /// Only strict comparisons exist, hence the minus one: "gt" 4 lets in clans of 5 and more.
    /// Likewise "gt" 14 begins at 15, just where LessThan15 stops, so no size fits both.
    /// </summary>
    public static readonly ClanFilterItem GreaterThan4 = Members(ClanCompareOperations.GreaterThan, SmallGroup - 1);
    public static readonly ClanFilterItem GreaterThan14 = Members(ClanCompareOperations.GreaterThan, BigGroup - 1);
    public static readonly ClanFilterItem LangEn = CreateFilter(ClanCompareableParameters.Language, ClanCompareOperations.Equals, "en");

    /// <summary>
    /// An operation without an entry in the table throws KeyNotFoundException, so a new enum member
    /// needs one there too.
    /// </summary>
    public static ClanFilterItem CreateFilter(ClanCompareableParameters field, ClanCompareOperations operation, string value) =>
        new() { name = NameOf(field), op = ops[operation], value = value };

    public static OrderMethod CreateOrderMethod(ClanCompareableParameters field, OrderType orderType) => new(NameOf(field), orderType);

    private static ClanFilterItem Members(ClanCompareOperations operation, int count) =>
        CreateFilter(ClanCompareableParameters.MemberCount, operation, count.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// LastActivityTime becomes "lastActivityTime". Renaming a member of the enum therefore changes
    /// the field that is asked for.
    /// </summary>
    private static string NameOf(ClanCompareableParameters field) => JsonNamingPolicy.CamelCase.ConvertName(field.ToString());
}
