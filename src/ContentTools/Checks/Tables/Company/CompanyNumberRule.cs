/*
 * Checks that the numbers the backend needs are there and of the right kind, by a table instead of
 * code for each. Every entry of Numbers names a file, a part of it, a kind and the fields of that
 * kind. Find walks to the part by its dotted name, and the inner Check tests its fields. Gifts,
 * hours and keepsakes are added by hand in the outer Check, because they stand at the top of a
 * file, have free names or form a list. A new number of the backend needs a place in one of the
 * two.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using static BrindleCove.ContentTools.Checks.Tables.Company.CompanyRows;

namespace BrindleCove.ContentTools.Checks.Tables.Company;

/// <summary>
/// The numbers by which the neighbours in "company" live. The backend reads all of them when it starts, and can't do so if one is missing
/// or something else stands there.
/// </summary>
public sealed class CompanyNumberRule : IContentRule
{
    /// <summary>
    /// Fractions pass here. A missing field arrives as null, which has no kind and so fails.
    /// </summary>
    private static readonly Kind Number = new("a number", node => node?.GetValueKind() == JsonValueKind.Number);
    private static readonly Kind Whole = new("a whole number", IsWhole);
    /// <summary>
    /// Exactly two, so [5] and [5, 6, 7] both fail. The order of the two isn't looked at.
    /// </summary>
    private static readonly Kind Two = new("two whole numbers", node => node is JsonArray { Count: 2 } list && list.All(IsWhole));
    private static readonly Kind Many = new("a list of whole numbers", node => node is JsonArray { Count: > 0 } list && list.All(IsWhole));
    /// <summary>
    /// The list may be empty, and what is in it isn't tested here.
    /// </summary>
    private static readonly Kind Goods = new("a list of rewards", node => node is JsonArray);

    /// <summary>Each part is a record of the backend, with these members.</summary>
    private static readonly (string File, string Part, Kind Kind, string[] Fields)[] Numbers =
    [
        ("people", "Level", Whole, ["Least", "Spread", "Pace", "PaceSpread", "Most"]),
        ("clans", "Rhythm", Whole,
        [
            "Chat", "Duet", "Weekday", "RestDays", "Ask", "OpenAsks", "AskFor", "AskHours", "HelpMinutes", "News", "Move", "NextAfterHours",
            "AidAsleep", "AgainMinutes", "ThanksADay", "Nod", "AnswersInARow", "RowMinutes", "SoftMinutes", "AwayDays", "Accept",
            "ApplicantDays", "AnsweredAfterDays",
        ]),
        ("clans", "Rhythm", Two, ["Pause", "Aid", "Answer"]),
        ("clans", "Rhythm", Many, ["NewsTypes"]),
        ("clans", "Rhythm", Number, ["TasksAWeek"]),
        ("clans", "Rhythm.Founded", Whole, ["ThenHours", "Up", "ThenDays", "Most", "RequestDays"]),
        ("clans", "Rhythm.Founded", Many, ["Minutes"]),
        ("clans", "Rhythm.Moderator", Whole, ["Days", "Helps"]),
        ("tasks", "Pace", Whole, ["Until", "RestAt"]),
        ("tasks", "Pace", Number, ["Share"]),
    ];

    public IEnumerable<Mistake> Check(GameContent content)
    {
        var (people, tasks) = (content.Company["people"], content.Company["tasks"]);
        // The keys of "Hours" are free, so the record itself supplies the names of its fields, and
        // each entry must be a pair. Keepsakes need the test for the list as well, since RowsIn
        // gives no rows for a missing one and nothing would be reported.
        return
        [
            .. Numbers.SelectMany(part => Check(part.File, part.Part, Find(content.Company[part.File], part.Part), part.Kind, part.Fields)),
            .. Check("people", "the whole file", people, Whole, ["GiftDays"]),
            .. Check("people", "Hours", people["Hours"], Two, (people["Hours"] as JsonObject ?? []).Select(hours => hours.Key)),
            .. tasks["Keepsakes"] is JsonArray ? Array.Empty<Mistake>() : [Wrong("tasks", "Keepsakes", "the list is missing.")],
            .. RowsIn(tasks, "Keepsakes").SelectMany(row =>
                Check("tasks", "Keepsakes", row, Whole, ["Shares"]).Concat(Check("tasks", "Keepsakes", row, Goods, ["Rewards"]))),
        ];
    }

    /// <summary>
    /// A missing part gives one mistake, not one for each field. As each entry of Numbers asks for
    /// itself, a file without "Rhythm" gives seven: four for "Rhythm", two for "Rhythm.Founded" and
    /// one for "Rhythm.Moderator".
    /// </summary>
    private static IEnumerable<Mistake> Check(string file, string part, JsonNode? record, Kind kind, IEnumerable<string> fields) =>
        record is JsonObject known
            ? fields.Where(field => !kind.Fits(known[field])).Select(field => Wrong(file, part, $"\"{field}\" must be {kind.Name}."))
            : [Wrong(file, part, "it is missing, and the backend reads it.")];

    /// <param name="file">Where it stands.</param>
    /// <param name="part">"Rhythm.Founded" stands within "Rhythm".</param>
    private static JsonNode? Find(JsonObject file, string part) =>
        part.Split('.').Aggregate((JsonNode?)file, (record, name) => (record as JsonObject)?[name]);

    /// <summary>
    /// Name completes the sentence "must be ...". Fits is also called with null, for a field that
    /// isn't there, and has to answer false then.
    /// </summary>
    private sealed record Kind(string Name, Func<JsonNode?, bool> Fits);
}
