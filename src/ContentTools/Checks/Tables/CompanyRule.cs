/*
 * Compares the "company" tables with each other and with the rest of the content, and gathers what
 * doesn't fit as Mistakes. Check hands people, clans and tasks to one method per subject, then
 * goes through the lines and words of each language in Texts. Lines are found by the Name or Id of
 * a row, so a new person, clan or task needs text in each language. Rows yields nothing for an
 * absent list, so CheckLists must report that gap where the loops stay silent. Nothing is kept
 * between calls.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Checks.Story;
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Emblems;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Company.Clans.Popup.Board;
using BrindleCove.Game.Quests.Tasks;
using static BrindleCove.Framework.Ui.Sprites.DynamicSpriteBundleNames;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>
/// The neighbours in "company": who they are, where they live, what they say and what they understand. With wrong people,
/// clans or tasks the backend can't start, and with wrong lines or words it fails later, when it first needs them.
/// </summary>
public sealed partial class CompanyRule : IContentRule
{
    /// <summary>
    /// The border between two kinds of neighbours: 1 to 400 are for the plain members of clans,
    /// which a clan takes as one unbroken run, and 401 to "Count" are for friends and newcomers,
    /// whom a clan can only name as its "Friend".
    /// </summary>
    private const int FirstFriend = 401;

    /// <summary>Those that players found get the numbers after it.</summary>
    private const int MostClans = 1000;
    /// <summary>
    /// Compared with a line as it is written, so "[you]" counts as five signs however long the name
    /// is that replaces it. A line of exactly 60 passes.
    /// </summary>
    private const int LineLength = 60;

    /// <summary>Of the files of this table the backend reads only the first.</summary>
    private const string Avatars = "collections/ProfileAvatars.json";

    /// <summary>The lists of those whom players know at once, and who come to clans.</summary>
    private static readonly string[] Newcomers = ["Friends", "Newcomers"];
    /// <summary>
    /// These serve twice: as the values that "Voice" of a person may have, and as the keys of
    /// "Voices" in the lines. A voice added here therefore needs a line for each of the Occasions
    /// in each language, or CheckOccasions reports it.
    /// </summary>
    private static readonly string[] Voices = ["Warm", "Dry", "Keen", "Grumbling", "Poetic", "Tinkering", "Sleepy", "Cooking"];
    private static readonly string[] Occasions =
        ["Day", "Morning", "Evening", "Hello", "New", "Go", "Ask", "Thanks", "Bravo", "Question", "Back"];
    /// <summary>
    /// The keys of "Everybody" in the lines, required and at the same time the only ones allowed.
    /// IsFilled decides by these names which blanks a line may hold, so renaming "TaskNew" to
    /// something that doesn't begin with "Task" would make "[task]" a mistake there.
    /// </summary>
    private static readonly string[] Shared =
        [
            "Real", "Grave", "Soft", "Loss", "Welcome", "Laugh", "Wonder", "Chime", "Company", "Nod", Again, "Lost", "Honest", "Night",
            "Bye", "Enough", "CalmHello", "CalmWelcome", "CalmQuestion", "CalmNight", "CalmBye",
            "TaskNew", "TaskHalf", "TaskLeft", "TaskDone",
        ];

    /// <summary>
    /// These lists must exist and have entries, but unlike the occasions they are no limit: a words
    /// file may hold further lists, which its entries can then name.
    /// </summary>
    private static readonly string[] Meanings =
        ["Grave", "Loss", "Heavy", "Rude", "Real", "Joke", "Laughing", "Question", "Thanks", "Hello", "Night", "Bye", "Island", "Cheer",
            "Newcomer", "Chatting", "Greeting", "Tidings"];
    private static readonly string[] Joining = [.. Enum.GetValues<ClanJoinMethods>().Select(method => method.ToClanJoinString())];
    private static readonly string[] ClanNumbers = ["Number", "Level", "Weeks"];
    private static readonly string[] NameParts = ["First", "Second"];
    /// <summary>
    /// A blank added here without a case of its own in IsFilled counts as filled in each place, as
    /// "[good]" does.
    /// </summary>
    private static readonly string[] Blanks = ["[you]", "[who]", "[good]", "[task]", "[thing]"];

    /// <summary>What the backend reads besides the lists.</summary>
    private static readonly (string File, string Part)[] Settings =
        [("people", "Level"), ("people", "GiftDays"), ("clans", "Rhythm"), ("tasks", "Keepsakes")];

    /// <summary>What the backend can give clans to do: the members of its "DeedType".</summary>
    private static readonly TaskType[] Deeds =
    [
        TaskType.ClearMapItemType, TaskType.CollectResourceItem, TaskType.CompleteOrder, TaskType.CraftResourceItem, TaskType.FeedAnimal,
        TaskType.Plant, TaskType.HelpClanmate,
    ];

    /// <summary>The backend reads this list without the others, before a neighbour says a player's name.</summary>
    private const string ReadAlone = "Rude";

    /// <summary>What is said before an advice that somebody has just heard.</summary>
    private const string Again = "Again";

    /// <summary>These may need two or three lines in the bubble.</summary>
    private static readonly string[] Long = ["Grave", "Lost"];

    public IEnumerable<Mistake> Check(GameContent content)
    {
        var (people, clans, tasks) = (content.Company["people"], content.Company["clans"], content.Company["tasks"]);
        var spoken = content.Texts.Keys.SelectMany(language =>
            CheckLines(language, content.Company[GameContent.LinesIn(language)], people, clans, tasks)
                .Concat(CheckWords(language, content.Company[GameContent.WordsIn(language)])));
        // The spreads run the checks here, in this order, and "spoken", which is only a query
        // until now, comes last. The caller gets a finished list rather than checks that run while
        // it reads.
        return
        [
            .. CheckLists(content), .. CheckPeople(content, people), .. CheckClans(clans, people.Number("Count")),
            .. CheckRequests(content, clans), .. CheckTasks(content, tasks), .. spoken,
        ];
    }

    private static IEnumerable<Mistake> CheckLists(GameContent content)
    {
        (string File, string List)[] wanted =
        [
            ("people", "People"), ("people", "Voices"), ("clans", "Clans"), ("tasks", "Tasks"), ("tasks", "Gifts"),
            .. from language in content.Texts.Keys
               from list in new[] { "Advice", "Duets", "Goods" }
               select (GameContent.LinesIn(language), list),
        ];
        foreach (var (file, list) in wanted)
            if (content.Company[file][list] is not JsonArray { Count: > 0 }) yield return Wrong(file, list, "the list is missing.");
        foreach (var (file, part) in Settings)
            if (content.Company[file][part] == null) yield return Wrong(file, part, "it is missing, and the backend reads it.");
    }

    private static IEnumerable<Mistake> CheckPeople(GameContent content, JsonObject people)
    {
        var rows = Rows(people, "People").ToList();
        var count = people.Number("Count");
        // Only the "Type" numbers are needed, as a set because each person is looked up in it. If
        // the list were absent, the set would be empty and each person would be reported below.
        var avatars = Rows(ContentJson.ReadObject(Path.Combine(content.Folders.Sources, Avatars)), "ProfileAvatarInfoList")
            .Select(row => row.Number("Type")).ToHashSet();
        foreach (var voice in (people["Voices"] as JsonArray ?? []).Where(voice => !Voices.Contains(voice?.ToString())))
            yield return Wrong("people", "Voices", $"nobody speaks like \"{voice}\". Known are {string.Join(", ", Voices)}.");
        // Entries are compared by their text, so 405 and "405" are both read as 405. With a
        // "Count" of 450, both 400 and 451 are refused, and several bad entries still give one
        // mistake for the list.
        foreach (var list in Newcomers.Where(list => people[list] is not JsonArray { Count: > 0 } numbers
            || numbers.Any(number => !int.TryParse($"{number}", out var known) || known < FirstFriend || known > count)))
            yield return Wrong("people", list, $"it must name somebody, and only people from {FirstFriend} to {count}.");
        foreach (var same in rows.GroupBy(row => row.Number("Number")).Where(same => same.Count() > 1 || same.Key < 1 || same.Key > count))
            yield return Wrong("people", $"Number {same.Key}", $"everybody has a number of his own, from 1 to {count}.");
        foreach (var row in rows)
        {
            if (!avatars.Contains(row.Number("Avatar")))
                yield return Wrong("people", Name(row), $"there is no avatar {row["Avatar"]} in {Avatars}.");
            if (!Voices.Contains(Text(row, "Voice")))
                yield return Wrong("people", Name(row), $"\"Voice\" must be one of {string.Join(", ", Voices)}.");
            if (people["Hours"]?[Text(row, "Hours")] == null)
                yield return Wrong("people", Name(row), "\"Hours\" must be one of those at the top of the file.");
            if (row["Gift"] is { } gift
                && (gift is not JsonObject goods || goods.Number("t") != ExchangeType.ResourceItem
                    || !content.Goods.ContainsKey(goods.Number("st")) || goods.Number("v") != 1))
                yield return Wrong("people", Name(row), "his gift must be one piece of something from ResourceItems: \"v\" is 1.");
        }
    }

    private static IEnumerable<Mistake> CheckClans(JsonObject clans, int people)
    {
        // Both sets last for the whole loop: "numbers" holds the clan numbers seen so far, and
        // "taken" the people who already live in a clan, friends included. So of two clans that
        // claim the same person, the later row is reported.
        var (numbers, taken) = (new HashSet<int>(), new HashSet<int>());
        foreach (var row in Rows(clans, "Clans"))
        {
            foreach (var field in ClanNumbers.Where(field => row[field]?.GetValueKind() != JsonValueKind.Number))
                yield return Wrong("clans", Name(row), $"\"{field}\" must be a number.");
            if (row.Number("Number") is var number && (number is < 1 or > MostClans || !numbers.Add(number)))
                yield return Wrong("clans", Name(row), $"every clan has a \"Number\" of its own, from 1 to {MostClans}.");
            if (row["Country"]?.GetValueKind() != JsonValueKind.String)
                yield return Wrong("clans", Name(row), "\"Country\" must be a text, which is empty for the player's own.");
            var (first, members) = (row.Number("First"), row.Number("Members"));
            // Without a valid size the run of members can't be worked out, and Enumerable.Range
            // throws on a negative count. So the rest of the row is skipped, its "Join" and
            // "Emblem" too, until the size is right.
            if (members is < 1 or > ClanConstants.MaxUserCount)
            {
                yield return Wrong("clans", Name(row), $"a clan has one to {ClanConstants.MaxUserCount} \"Members\".");
                continue;
            }

            // The "Friend" is one of the "Members" but has a number outside their run, so the run
            // is one shorter. With "First" 399 and "Members" 3, a clan with a friend takes 399 and
            // 400 and passes; without one it would reach 401, and 399 + 3 = 402 is above
            // FirstFriend.
            var count = members - (row["Friend"] == null ? 0 : 1);
            // Count calls Add for each number of the run and doesn't stop at the first that is
            // taken, so the whole run is marked for the clans that follow. The bounds come first:
            // a run outside them is reported without marking anybody.
            if (first < 1 || first + count > FirstFriend || Enumerable.Range(first, count).Count(taken.Add) < count)
                yield return Wrong("clans", Name(row), $"nobody lives in two clans, and from {FirstFriend} on live friends and newcomers.");
            if (row["Friend"] != null
                && row.Number("Friend") is var friend && (friend < FirstFriend || friend > people || !taken.Add(friend)))
                yield return Wrong(
                    "clans", Name(row), $"its \"Friend\" must be from {FirstFriend} to {people}, and live in no other clan.");
            if (!Joining.Contains(Text(row, "Join")))
                yield return Wrong("clans", Name(row), $"\"Join\" must be one of {string.Join(", ", Joining)}.");
            // Each key is the number of an emblem part, and each value an id from 1 to the count
            // of that part. The id must be written as text: Text gives "" for a JSON number, which
            // then fails to parse. An empty object passes, an absent one doesn't.
            if (row["Emblem"] is not JsonObject emblem
                || emblem.Any(part => !int.TryParse(part.Key, out var kind) || !int.TryParse(Text(emblem, part.Key), out var id)
                    || id < 1 || id > ClanConstants.GetPartCount((ClanEmblemData.Part)kind)))
                yield return Wrong("clans", Name(row), "its \"Emblem\" names a frame or a picture that doesn't exist.");
        }
    }

    private static IEnumerable<Mistake> CheckRequests(GameContent content, JsonObject clans)
    {
        const string key = ClanTuning.MaxRequestAmountKey;
        // The comparison is made only if the setting is above 0 and "Rhythm" is an object. An
        // absent "Rhythm" is reported by CheckLists.
        if (content.Setting(key) is > 0 and var wanted && clans["Rhythm"] is JsonObject rhythm && rhythm.Number("AskFor") != wanted)
            yield return Wrong("clans", "Rhythm", $"\"AskFor\" must be {wanted}, as \"{key}\" in the settings is for players.");
    }

    private static IEnumerable<Mistake> CheckTasks(GameContent content, JsonObject tasks)
    {
        var pace = tasks["Pace"] as JsonObject ?? [];
        if (pace.Number("Until") < 1)
            yield return Wrong("tasks", "Pace", "\"Until\" must be above 0: so many seconds neighbours take for their share.");
        if (pace.Number("RestAt") < pace.Number("Until"))
            yield return Wrong("tasks", "Pace", "\"RestAt\" must be after \"Until\", or a task is done before anybody has helped.");
        if (tasks["Gifts"] is JsonArray gifts
            && gifts.Any(gift => gift is not JsonArray { Count: > 0 and <= ClanBoardTemplates.MostRewards }))
            yield return Wrong("tasks", "Gifts", $"each holds one to {ClanBoardTemplates.MostRewards} things, as many as the board shows.");
        foreach (var same in Rows(tasks, "Tasks").GroupBy(row => row.Number("Id")).Where(same => same.Count() > 1 || same.Key < 1))
            yield return Wrong("tasks", $"Id {same.Key}", "every task has an \"Id\" of its own, above 0.");
        foreach (var row in Rows(tasks, "Tasks"))
        {
            var id = $"Id {row["Id"]}";
            if (row.Number("Target") < 1) yield return Wrong("tasks", id, "\"Target\" must be above 0.");
            foreach (var fault in FaultsOfDeed(content, row)) yield return Wrong("tasks", id, fault);
            if (!content.Named.Has(TASK_THUMBNAILS_BUNDLENAME, Text(row, "ThumbnailName")))
                yield return Wrong("tasks", id, $"\"{TASK_THUMBNAILS_BUNDLENAME}\" has no picture \"{row["ThumbnailName"]}\".");
        }
    }

    /// <summary>What keeps the game from counting what members do for the task.</summary>
    private static IEnumerable<string> FaultsOfDeed(GameContent content, JsonObject row)
    {
        // Each step needs the one before it, so the first obstacle ends the method: a type that
        // can't be read can't be sought in Deeds, and parameters are only judged for a type that
        // has passed. After one fault is cured, the next check may show another.
        if (!TaskParameters.TryRead(Text(row, "Type"), out var type))
            return [$"the game can't count \"{row["Type"]}\"."];
        if (!Deeds.Contains(type))
            return [$"the backend can't read {type}. Add it to its \"DeedType\", and then to the \"Deeds\" of {nameof(CompanyRule)}."];
        // The row must repeat the number of the type as text: a type with the value 12 would need
        // the Id 12 and the Name "12".
        if (!content.RowsOf<Framework.Objectives.TaskTypeCollection>()
            .Any(known => known.Json.Number("Id") == (int)type && Text(known.Json, "Name") == $"{(int)type}"))
            return [$"TaskTypes needs a row with the Id {(int)type} and the same as its Name."];
        if (row["TaskParameters"] is not JsonObject parameters || parameters["KeyList"] == null || parameters["ValueList"] == null)
            return ["\"TaskParameters\" must have a \"KeyList\" and a \"ValueList\", empty for none."];
        // Without its target: each member has islands of their own, with as much to do.
        var task = new TaskInfo { TaskParameters = parameters.Deserialize<KeyValueParameters>(ContentFormat.Options)! };
        return TaskRule.FaultsOfParameters(content, task, type);
    }

    /// <summary>
    /// The texts are checked against the keys that the other tables ask for: "Own" and "Abouts" by
    /// Name, "Tasks" and "Deeds" by Id written as text, so task 7 needs a "7" in both. Voices,
    /// occasions and weekdays are checked in the other direction too, for keys that aren't known.
    /// </summary>
    private static IEnumerable<Mistake> CheckLines(string language, JsonObject lines, JsonObject people, JsonObject clans, JsonObject tasks)
    {
        var file = GameContent.LinesIn(language);
        foreach (var mistake in Voices.SelectMany(voice => CheckOccasions(file, voice, lines["Voices"]?[voice], Occasions))
            .Concat(CheckOccasions(file, "Everybody", lines["Everybody"], Shared)).Concat(CheckAdvice(file, lines))
            .Concat(CheckNames(file, "Voices", lines["Voices"], Voices))
            .Concat(CheckNames(file, "Weekdays", lines["Weekdays"], Enum.GetNames<DayOfWeek>())))
            yield return mistake;
        foreach (var part in NameParts.Where(part => lines["Others"]?[part] is not JsonArray { Count: > 0 }))
            yield return Wrong(file, "Others", $"\"{part}\" has no names.");
        if (lines["Dates"] is not JsonObject) yield return Wrong(file, "Dates", "the list is missing. Write {} if no day has a line.");
        foreach (var person in Rows(people, "People").Where(person => lines["Own"]?[Text(person, "Name")] == null))
            yield return Wrong(file, "Own", $"{Name(person)} has no line.");
        foreach (var clan in Rows(clans, "Clans").Where(clan => lines["Abouts"]?[Text(clan, "Name")] == null))
            yield return Wrong(file, "Abouts", $"{Name(clan)} has no line.");
        foreach (var task in Rows(tasks, "Tasks").Where(task => lines["Tasks"]?[$"{task["Id"]}"] == null))
            yield return Wrong(file, "Tasks", $"{task["Id"]} has no name.");
        foreach (var task in Rows(tasks, "Tasks").Where(task => lines["Deeds"]?[$"{task["Id"]}"] == null))
            yield return Wrong(file, "Deeds", $"nothing says what to do for {task["Id"]}.");
        foreach (var day in Enum.GetNames<DayOfWeek>().Where(day => lines["Weekdays"]?[day] == null))
            yield return Wrong(file, "Weekdays", $"{day} has no line.");
        // Both are walked more than once below, so the nested texts are collected only once. They
        // differ in whether blanks are replaced, which decides the next two checks, while the
        // length applies to both.
        var (filled, quoted) = (FilledLines(lines).ToList(), QuotedLines(lines).ToList());
        foreach (var (place, line) in filled)
            if (Blank().Matches(line).Select(blank => blank.Value).FirstOrDefault(blank => !IsFilled(blank, place)) is { } empty)
                yield return Wrong(file, line,
                    $"nobody fills {empty} in \"{place}\", only {string.Join(", ", Blanks.Where(blank => IsFilled(blank, place)))}.");
        foreach (var (_, line) in quoted.Where(said => Blank().IsMatch(said.Line)))
            yield return Wrong(file, line, "nobody fills a blank here: it would be shown as it stands.");
        foreach (var (_, line) in filled.Concat(quoted).Where(said => said.Line.Length > LineLength && !Long.Contains(said.Place)))
            yield return Wrong(file, line, $"the bubble holds {LineLength} signs.");
    }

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
        var rows = Rows(lines, "Advice").ToList();
        // Rows without a "Say" all fall into the group "", so they are reported together as one
        // mistake.
        foreach (var same in rows.GroupBy(row => Text(row, "Say")).Where(same => same.Key == "" || same.Count() > 1))
            yield return Wrong(file, "Advice",
                $"each row needs a \"Say\" of its own, not \"{same.Key}\". All questions that it answers belong in one \"About\".");
        foreach (var row in rows.Where(row => row["About"] is not JsonArray { Count: > 0 }))
            yield return Wrong(file, "Advice", $"\"{Text(row, "Say")}\" needs an \"About\": the questions that it answers.");
        // The empty collection means that an "About" may name no list: "<Greeting>" is refused
        // here, though a words file may use it.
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

    private static IEnumerable<Mistake> CheckWords(string language, JsonObject words)
    {
        var file = GameContent.WordsIn(language);
        foreach (var meaning in Meanings.Where(meaning => words[meaning] is not JsonArray { Count: > 0 }))
            yield return Wrong(file, meaning, "the list is missing.");
        // An entry may name any list of the same file, and FaultOf doesn't even object to its own;
        // EndlessLists looks for the circles. The list "Rude" gets an empty collection, so naming
        // a list there is a mistake.
        foreach (var (list, entries) in words)
            foreach (var entry in entries!.AsArray().Select(entry => (string)entry!))
                if (FaultOf(entry, list == ReadAlone ? [] : [.. words.Select(other => other.Key)]) is { } fault)
                    yield return Wrong(file, list, fault);
        foreach (var list in EndlessLists(words))
            yield return Wrong(file, list, "an entry begins with this very list, perhaps by way of another: that has no end.");
    }

    /// <summary>
    /// Follows only the lists at the beginnings of entries. If "Thanks" has "&lt;Cheer&gt; you" and
    /// "Cheer" has ".. &lt;Thanks&gt;", each leads back to itself and both are reported. A third
    /// list that merely begins with "&lt;Thanks&gt;" leads into the circle but not back to itself,
    /// so it isn't.
    /// </summary>
    private static IEnumerable<string> EndlessLists(JsonObject words)
    {
        var beginnings = words.ToDictionary(list => list.Key,
            list => list.Value!.AsArray().Select(entry => FirstList().Match((string)entry!).Groups[1].Value).ToHashSet());
        return words.Select(list => list.Key).Where(list => LeadsTo(list, list, []));

        // "seen" keeps the search from running round a circle that doesn't contain "list": a name
        // is followed only when Add finds it new. A name that is no list of the file gives an
        // empty set and ends that path.
        bool LeadsTo(string from, string list, HashSet<string> seen) =>
            beginnings.GetValueOrDefault(from, []).Any(first => first == list || (seen.Add(first) && LeadsTo(first, list, seen)));
    }

    /// <param name="entry">Of a list of words.</param>
    /// <param name="lists">Those that it may name.</param>
    private static string? FaultOf(string entry, IReadOnlyCollection<string> lists)
    {
        // Split keeps empty parts, so an empty entry, two blanks in a row or one at either end
        // shows up as "".
        var parts = entry.Split(' ');
        if (parts.Contains("")) return $"\"{entry}\" has a blank too many.";
        // "Thanks!" fails by its capital and its sign, and "<Thanks>you" because a list must stand
        // alone between blanks; "thank*" and ".." pass.
        if (Array.Find(parts, part => !Readable().IsMatch(part)) is { } deaf)
            return $"\"{deaf}\" is never heard: write words in small letters and without signs, and the name of a list alone.";
        return ListName().Matches(entry).Select(name => name.Groups[1].Value).FirstOrDefault(name => !lists.Contains(name)) is { } unknown
            ? $"\"{entry}\" names a list \"{unknown}\" that isn't known here."
            : null;
    }

    /// <summary>
    /// An absent list, or one that is no array, gives no rows, and entries that are no objects are
    /// passed over, so callers need no null checks.
    /// </summary>
    private static IEnumerable<JsonObject> Rows(JsonObject file, string list) => (file[list] as JsonArray ?? []).OfType<JsonObject>();

    /// <summary>What is said with names and things in its blanks, with the list it stands in.</summary>
    private static IEnumerable<(string Place, string Line)> FilledLines(JsonObject lines) =>
        new[] { "Voices", "Everybody", "Own" }.SelectMany(part => Texts(part, lines[part])).Where(said => said.Place != Again);

    /// <summary>What is said just as it is written.</summary>
    private static IEnumerable<(string Place, string Line)> QuotedLines(JsonObject lines) =>
        new[] { "Weekdays", "Dates", "Duets" }.SelectMany(part => Texts(part, lines[part])).Concat(Texts(Again, lines["Everybody"]?[Again]))
            .Concat(Rows(lines, "Advice").Select(row => ("Advice", Text(row, "Say"))));

    /// <summary>
    /// The place is the innermost key above a text: "Voices", "Warm", "Hello" gives "Hello", and a
    /// line directly under a person in "Own" gets that person's name. Arrays keep the place they
    /// stand in. IsFilled and Long depend on this. A null gives nothing.
    /// </summary>
    private static IEnumerable<(string Place, string Line)> Texts(string place, JsonNode? node) => node switch
    {
        JsonObject part => part.SelectMany(field => Texts(field.Key, field.Value)),
        JsonArray list => list.SelectMany(entry => Texts(place, entry)),
        JsonValue text => [(place, (string)text!)],
        _ => [],
    };

    private static string Name(JsonObject row) => Text(row, "Name");

    /// <summary>
    /// A field that is absent, null or no string gives "", so a wrong kind of value fails the
    /// caller's comparison instead of raising an exception.
    /// </summary>
    private static string Text(JsonObject row, string field) =>
        row[field] is JsonValue value && value.TryGetValue(out string? text) ? text : "";

    private static Mistake Wrong(string file, string row, string cure) => new($"company/{file}.json", row, cure);

    /// <summary>
    /// Finds any word in brackets, and "[]" too, so that a misspelt blank such as "[yuo]" reaches
    /// IsFilled and is refused there.
    /// </summary>
    [GeneratedRegex(@"\[\w*\]")]
    private static partial Regex Blank();

    /// <summary>Any words, a list, or a word of small letters, of which "*" leaves some open.</summary>
    [GeneratedRegex(@"^(?:\.\.|<[^<>]+>|[\p{Ll}\p{Lo}\p{Nd}*]+)$")]
    private static partial Regex Readable();

    [GeneratedRegex("<([^>]*)>")]
    private static partial Regex ListName();

    /// <summary>The list with which an entry may begin: ".." also stands for no word at all.</summary>
    [GeneratedRegex(@"^(?:\.\. )*<([^>]*)>")]
    private static partial Regex FirstList();
}
