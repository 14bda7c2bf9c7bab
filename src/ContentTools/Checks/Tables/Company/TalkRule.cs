/*
 * Checks, for each language of the game, the file of lines that neighbours say and the file of
 * words by which they understand players. CheckLines looks for missing or unknown lists and
 * compares them with the people, clans and tasks, while CheckBlanks looks at the single lines.
 * Those are split into lines with blanks to fill and lines quoted as they stand, and both kinds
 * are gathered by Texts. CheckWords tests the patterns of the words, which may name other lists,
 * and EndlessLists finds those that lead back to themselves.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using static BrindleCove.ContentTools.Checks.Tables.Company.CompanyRows;

namespace BrindleCove.ContentTools.Checks.Tables.Company;

/// <summary>
/// What the neighbours in "company" say and understand, in each language. With wrong lines or words the backend fails when it first needs
/// them.
/// </summary>
public sealed partial class TalkRule : IContentRule
{
    /// <summary>
    /// Counted with string.Length, so a blank counts with the letters of its own name and not with
    /// what is filled in.
    /// </summary>
    private const int LineLength = 60;

    /// <summary>How neighbours may speak.</summary>
    internal static readonly string[] Voices = ["Warm", "Dry", "Keen", "Grumbling", "Poetic", "Tinkering", "Sleepy", "Cooking"];
    /// <summary>
    /// Each voice needs lines for all of these, unlike the Shared ones, which stand once under
    /// "Everybody". Both arrays serve twice: a name missing from the file is reported, and so is
    /// one in the file that isn't here.
    /// </summary>
    private static readonly string[] Occasions =
        ["Day", "Morning", "Evening", "Hello", "New", "Go", "Ask", "Thanks", "Bravo", "Question", "Back"];
    private static readonly string[] Shared =
        [
            "Real", "Grave", "Soft", "Loss", "Doings", "Invitation", "Offer", "Kindness", "Welcome", "Laugh", "Wonder", "Chime", "Company",
            "Nod", Again, "Lost", "Honest", "Night", "Bye", "Enough", "CalmHello", "CalmWelcome", "CalmQuestion", "CalmNight", "CalmBye",
            "TaskNew", "TaskHalf", "TaskLeft", "TaskDone",
        ];

    /// <summary>
    /// These lists must be there. The file may hold others besides, which entries can name like
    /// these.
    /// </summary>
    private static readonly string[] Meanings =
        ["Grave", "Loss", "Heavy", "Rude", "Real", "Joke", "Laughing", "Question", "Thanks", "Hello", "Night", "Bye", "Island", "Cheer",
            "Newcomer", "Chatting", "Greeting", "Tidings", "Being", "Until", "Doings", "Invitation", "Offer", "Kindness", "Apology"];
    private static readonly string[] NameParts = ["First", "Second"];
    /// <summary>
    /// Where each may stand is decided in IsFilled. A new blank without a case there counts as
    /// filled everywhere.
    /// </summary>
    private static readonly string[] Blanks = ["[you]", "[who]", "[good]", "[task]", "[thing]"];

    /// <summary>The backend reads this list without the others, before a neighbour says a player's name.</summary>
    private const string ReadAlone = "Rude";

    /// <summary>What is said before an advice that somebody has just heard.</summary>
    private const string Again = "Again";

    /// <summary>These may need two or three lines in the bubble.</summary>
    private static readonly string[] Long = ["Grave", "Lost"];

    /// <summary>
    /// Only their presence is tested by this array. What is in "Advice" and "Duets" is looked at
    /// further on.
    /// </summary>
    private static readonly string[] Lists = ["Advice", "Duets", "Goods"];

    /// <summary>All days of a leap year, as the backend looks for their lines.</summary>
    private static readonly string[] Days =
        [.. Enumerable.Range(0, 366).Select(day => new DateOnly(2024, 1, 1).AddDays(day).ToString("M-d", CultureInfo.InvariantCulture))];

    /// <summary>
    /// The languages come from the game's texts, so a new one is checked here without a change to
    /// this rule.
    /// </summary>
    public IEnumerable<Mistake> Check(GameContent content) => content.Texts.Keys.SelectMany(language =>
    {
        var (lines, words) = (GameContent.LinesIn(language), GameContent.WordsIn(language));
        return CheckLines(content, lines).Concat(CheckBlanks(lines, content.Company[lines]))
            .Concat(CheckWords(words, content.Company[words]));
    });

    private static IEnumerable<Mistake> CheckLines(GameContent content, string file)
    {
        var lines = content.Company[file];
        var (people, clans, tasks) = (content.Company["people"], content.Company["clans"], content.Company["tasks"]);
        foreach (var list in Lists.Where(list => lines[list] is not JsonArray { Count: > 0 }))
            yield return Wrong(file, list, "the list is missing.");
        // A voice that is missing altogether arrives as null and gives eleven mistakes, one for
        // each occasion. The calls of CheckNames look the other way, for voices and weekdays in
        // the file that nobody knows.
        foreach (var mistake in Voices.SelectMany(voice => CheckOccasions(file, voice, lines["Voices"]?[voice], Occasions))
            .Concat(CheckOccasions(file, "Everybody", lines["Everybody"], Shared)).Concat(CheckAdvice(file, lines))
            .Concat(CheckNames(file, "Voices", lines["Voices"], Voices))
            .Concat(CheckNames(file, "Weekdays", lines["Weekdays"], Enum.GetNames<DayOfWeek>())))
            yield return mistake;
        foreach (var part in NameParts.Where(part => lines["Others"]?[part] is not JsonArray { Count: > 0 }))
            yield return Wrong(file, "Others", $"\"{part}\" has no names.");
        // Unlike the other lists this one may be empty, but it has to be there.
        if (lines["Dates"] is not JsonObject) yield return Wrong(file, "Dates", "the list is missing. Write {} if no day has a line.");
        // Days are written without zeros in front, so "1-6" is known and "01-06" isn't. "2-29" is
        // known, as the days are those of a leap year.
        foreach (var date in (lines["Dates"] as JsonObject ?? []).Select(line => line.Key).Except(Days))
            yield return Wrong(file, "Dates", $"no day is called \"{date}\". Write month and day, such as 12-24 or 1-6.");
        // Lines are found by the person's name, so whoever renames somebody must rename the key in
        // the file of each language. The same goes for clans in "Abouts".
        foreach (var person in RowsIn(people, "People").Where(person => lines["Own"]?[Text(person, "Name")] == null))
            yield return Wrong(file, "Own", $"{Name(person)} has no line.");
        foreach (var clan in RowsIn(clans, "Clans").Where(clan => lines["Abouts"]?[Text(clan, "Name")] == null))
            yield return Wrong(file, "Abouts", $"{Name(clan)} has no line.");
        // The Id is turned into text, as keys in JSON are text: the task 7 needs the key "7".
        foreach (var task in RowsIn(tasks, "Tasks").Where(task => lines["Tasks"]?[$"{task["Id"]}"] == null))
            yield return Wrong(file, "Tasks", $"{task["Id"]} has no name.");
        foreach (var task in RowsIn(tasks, "Tasks").Where(task => lines["Deeds"]?[$"{task["Id"]}"] == null))
            yield return Wrong(file, "Deeds", $"nothing says what to do for {task["Id"]}.");
        // CheckNames above finds days that don't exist, and this finds those that are left out.
        foreach (var day in Enum.GetNames<DayOfWeek>().Where(day => lines["Weekdays"]?[day] == null))
            yield return Wrong(file, "Weekdays", $"{day} has no line.");
    }

    /// <summary>Whatever is said fits into a bubble, and somebody fills its blanks.</summary>
    private static IEnumerable<Mistake> CheckBlanks(string file, JsonObject lines)
    {
        // Kept as lists, because each is gone through twice below.
        var (filled, quoted) = (FilledLines(lines).ToList(), QuotedLines(lines).ToList());
        // Names the first unfilled blank of a line, so a second one appears after the first is
        // mended. In "Ask", "[you]" is reported and "[good]" passes. A blank that isn't in Blanks
        // is filled nowhere.
        foreach (var (place, line) in filled)
            if (Blank().Matches(line).Select(blank => blank.Value).FirstOrDefault(blank => !IsFilled(blank, place)) is { } empty)
                yield return Wrong(file, line,
                    $"nobody fills {empty} in \"{place}\", only {string.Join(", ", Blanks.Where(blank => IsFilled(blank, place)))}.");
        foreach (var (_, line) in quoted.Where(said => Blank().IsMatch(said.Line)))
            yield return Wrong(file, line, "nobody fills a blank here: it would be shown as it stands.");
        // 60 signs pass and 61 don't. The lists in Long are left out by their place, whichever
        // part of the file they stand in.
        foreach (var (_, line) in filled.Concat(quoted).Where(said => said.Line.Length > LineLength && !Long.Contains(said.Place)))
            yield return Wrong(file, line, $"the bubble holds {LineLength} signs.");
    }

    /// <summary>
    /// Compares both ways: an occasion without lines is reported by the first part, and a list with
    /// an unknown name by the second.
    /// </summary>
    private static IEnumerable<Mistake> CheckOccasions(string file, string place, JsonNode? lines, string[] occasions) =>
    [
        .. occasions.Where(occasion => lines?[occasion] is not JsonArray { Count: > 0 })
            .Select(occasion => Wrong(file, place, $"\"{occasion}\" has no line.")),
        .. CheckNames(file, place, lines, occasions),
    ];

    /// <summary>The backend can't read a file with a voice, an occasion or a day that it doesn't know.</summary>
    private static IEnumerable<Mistake> CheckNames(string file, string place, JsonNode? lines, string[] known) =>
        (lines as JsonObject ?? []).Select(list => list.Key).Except(known)
            .Select(unknown => Wrong(file, place, $"there is no \"{unknown}\", only {string.Join(", ", known)}."));

    private static IEnumerable<Mistake> CheckAdvice(string file, JsonObject lines)
    {
        var rows = RowsIn(lines, "Advice").ToList();
        // A missing "Say" reads as empty text, so it is reported even if it happens once. Rows
        // with the same text are reported together, as one mistake.
        foreach (var same in rows.GroupBy(row => Text(row, "Say")).Where(same => same.Key == "" || same.Count() > 1))
            yield return Wrong(file, "Advice",
                $"each row needs a \"Say\" of its own, not \"{same.Key}\". All questions that it answers belong in one \"About\".");
        foreach (var row in rows.Where(row => row["About"] is not JsonArray { Count: > 0 }))
            yield return Wrong(file, "Advice", $"\"{Text(row, "Say")}\" needs an \"About\": the questions that it answers.");
        // No lists are passed on, so an "About" may hold words and open places, but no name of a
        // list such as "<Hello>".
        foreach (var entry in rows.SelectMany(row => Texts("About", row["About"])).Select(about => about.Line))
            if (FaultOf(entry, []) is { } fault) yield return Wrong(file, "Advice", fault);
    }

    /// <summary>A line with a name that nobody gives there is never said, not even to somebody in danger.</summary>
    private static bool IsFilled(string blank, string list) => blank switch
    {
        "[you]" => list is not ("Grave" or "Soft" or "Loss" or "Honest" or "Ask" or "Go"),
        "[who]" => list is "New" or "Bravo",
        "[thing]" => list is "Wonder",
        "[task]" => list.StartsWith("Task", StringComparison.Ordinal),
        _ => Blanks.Contains(blank),
    };

    private static IEnumerable<Mistake> CheckWords(string file, JsonObject words)
    {
        foreach (var meaning in Meanings.Where(meaning => words[meaning] is not JsonArray { Count: > 0 }))
            yield return Wrong(file, meaning, "the list is missing.");
        // Entries may name any list of the same file, not just those in Meanings. The one that is
        // read alone may name none, since the others aren't at hand then.
        foreach (var (list, entries) in words)
            foreach (var entry in entries!.AsArray().Select(entry => (string)entry!))
                if (FaultOf(entry, list == ReadAlone ? [] : [.. words.Select(other => other.Key)]) is { } fault)
                    yield return Wrong(file, list, fault);
        foreach (var list in EndlessLists(words))
            yield return Wrong(file, list, "an entry begins with this very list, perhaps by way of another: that has no end.");
    }

    /// <summary>
    /// Follows the lists with which entries begin, from list to list. If "Hello" has the entry
    /// "&lt;Night&gt; dear" and "Night" has "&lt;Hello&gt;", each leads back to itself and both are
    /// reported. Only beginnings count: a list named after a plain word has that word before it.
    /// </summary>
    private static IEnumerable<string> EndlessLists(JsonObject words)
    {
        // From ".. <Hello> you" this takes "Hello", as the dots may stand for nothing and leave
        // the list in front. An entry that begins with a word has no match and gives an empty
        // name, which leads nowhere.
        var beginnings = words.ToDictionary(list => list.Key,
            list => list.Value!.AsArray().Select(entry => FirstList().Match((string)entry!).Groups[1].Value).ToHashSet());
        return beginnings.Keys.Where(list => Course.After(BeginningsOf(list), BeginningsOf).Contains(list));

        // A name that isn't a list of the file has no beginnings. It is reported by FaultOf, so
        // the search can pass over it.
        IEnumerable<string> BeginningsOf(string list) => beginnings.GetValueOrDefault(list, []);
    }

    /// <param name="entry">Of a list of words.</param>
    /// <param name="lists">Those that it may name.</param>
    private static string? FaultOf(string entry, IReadOnlyCollection<string> lists)
    {
        // Split keeps empty parts, so two blanks in a row, one at either end and an empty entry
        // all show up as "".
        var parts = entry.Split(' ');
        if (parts.Contains("")) return $"\"{entry}\" has a blank too many.";
        // "good night" and "<Hello> you" pass. "Good" fails for its capital letter, "don't" for
        // its sign, and "<Hello>you" because a list must stand alone between blanks.
        if (Array.Find(parts, part => !Readable().IsMatch(part)) is { } deaf)
            return $"\"{deaf}\" is never heard: write words in small letters and without signs, and the name of a list alone.";
        // Runs after the test of the parts, so each name found here comes from a part that is well
        // formed. The first unknown one is reported.
        return ListName().Matches(entry).Select(name => name.Groups[1].Value).FirstOrDefault(name => !lists.Contains(name)) is { } unknown
            ? $"\"{entry}\" names a list \"{unknown}\" that isn't known here."
            : null;
    }

    /// <summary>What is said with names and things in its blanks, with the list it stands in.</summary>
    private static IEnumerable<(string Place, string Line)> FilledLines(JsonObject lines) =>
        new[] { "Voices", "Everybody", "Own" }.SelectMany(part => Texts(part, lines[part])).Where(said => said.Place != Again);

    /// <summary>What is said just as it is written.</summary>
    private static IEnumerable<(string Place, string Line)> QuotedLines(JsonObject lines) =>
        new[] { "Weekdays", "Dates", "Duets" }.SelectMany(part => Texts(part, lines[part])).Concat(Texts(Again, lines["Everybody"]?[Again]))
            .Concat(RowsIn(lines, "Advice").Select(row => ("Advice", Text(row, "Say"))));

    /// <summary>
    /// Goes down through objects and lists to the single texts. The place is the key of the
    /// innermost object, and lists keep it: a line under "Voices", "Warm", "Ask" has the place
    /// "Ask", and one under "Own" has the person's name. IsFilled and Long depend on that. A null
    /// gives no line.
    /// </summary>
    private static IEnumerable<(string Place, string Line)> Texts(string place, JsonNode? node) => node switch
    {
        JsonObject part => part.SelectMany(field => Texts(field.Key, field.Value)),
        JsonArray list => list.SelectMany(entry => Texts(place, entry)),
        JsonValue text => [(place, (string)text!)],
        _ => [],
    };

    /// <summary>
    /// Also matches "[]", which is then reported as a blank that nobody fills. Brackets around
    /// several words aren't taken for a blank.
    /// </summary>
    [GeneratedRegex(@"\[\w*\]")]
    private static partial Regex Blank();

    /// <summary>Any words, a list, or a word of small letters, of which "*" leaves some open.</summary>
    [GeneratedRegex(@"^(?:\.\.|<[^<>]+>|[\p{Ll}\p{Lm}\p{Lo}\p{Nd}*]+)$")]
    private static partial Regex Readable();

    /// <summary>
    /// The first group is the name without its brackets, which is what FaultOf compares with the
    /// known lists.
    /// </summary>
    [GeneratedRegex("<([^>]*)>")]
    private static partial Regex ListName();

    /// <summary>The list with which an entry may begin: ".." also stands for no word at all.</summary>
    [GeneratedRegex(@"^(?:\.\. )*<([^>]*)>")]
    private static partial Regex FirstList();
}
