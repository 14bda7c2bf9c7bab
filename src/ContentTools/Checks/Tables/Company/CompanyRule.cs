/*
 * Checks the people, clans and tasks of the neighbours against each other, the settings and the
 * tables of the game. Check reads the three files and hands them to one method for each subject.
 * Those read rows through CompanyRows, which gives none for a missing list, so CheckLists has to
 * report such lists first. The number of people is shared: it bounds the numbers in CheckPeople
 * and the friends in CheckClans. For tasks, FaultsOfDeed makes a TaskInfo of the row and leaves
 * its parameters to TaskRule.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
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
using static BrindleCove.ContentTools.Checks.Tables.Company.CompanyRows;
using static BrindleCove.Framework.Ui.Sprites.DynamicSpriteBundleNames;

namespace BrindleCove.ContentTools.Checks.Tables.Company;

/// <summary>
/// The neighbours in "company": who they are, where they live and what they do together. With wrong people, clans or tasks the backend
/// can't start.
/// </summary>
public sealed class CompanyRule : IContentRule
{
    /// <summary>
    /// Splits the numbers of people in two: those below it fill the clans in ranges, and those from
    /// it on are friends and newcomers. CheckPeople and CheckClans both rely on this border.
    /// </summary>
    private const int FirstFriend = 401;

    /// <summary>Those that players found get the numbers after it.</summary>
    private const int MostClans = 1000;

    /// <summary>Of the files of this table the backend reads only the first.</summary>
    private const string Avatars = "collections/ProfileAvatars.json";

    /// <summary>The lists of those whom players know at once, and who come to clans.</summary>
    private static readonly string[] Newcomers = ["Friends", "Newcomers"];
    /// <summary>
    /// Made from the enum, so a new way of joining is accepted here as soon as it has a text.
    /// </summary>
    private static readonly string[] Joining = [.. Enum.GetValues<ClanJoinMethods>().Select(method => method.ToClanJoinString())];
    /// <summary>
    /// "First" and "Members" aren't among them, as CheckClans tests these by their range.
    /// </summary>
    private static readonly string[] ClanNumbers = ["Number", "Level", "Weeks"];
    private static readonly (string File, string List)[] Lists =
        [("people", "People"), ("people", "Voices"), ("clans", "Clans"), ("tasks", "Tasks"), ("tasks", "Gifts")];

    /// <summary>What the backend can give clans to do: the members of its "DeedType".</summary>
    private static readonly TaskType[] Deeds =
    [
        TaskType.ClearMapItemType, TaskType.CollectResourceItem, TaskType.CompleteOrder, TaskType.CraftResourceItem, TaskType.FeedAnimal,
        TaskType.Plant, TaskType.HelpClanmate,
    ];

    public IEnumerable<Mistake> Check(GameContent content)
    {
        var (people, clans, tasks) = (content.Company["people"], content.Company["clans"], content.Company["tasks"]);
        return
        [
            .. CheckLists(content), .. CheckPeople(content, people), .. CheckClans(clans, people.Number("Count")),
            .. CheckRequests(content, clans), .. CheckTasks(content, tasks),
        ];
    }

    private static IEnumerable<Mistake> CheckLists(GameContent content)
    {
        // An empty list is reported like a missing one.
        foreach (var (file, list) in Lists)
            if (content.Company[file][list] is not JsonArray { Count: > 0 }) yield return Wrong(file, list, "the list is missing.");
    }

    private static IEnumerable<Mistake> CheckPeople(GameContent content, JsonObject people)
    {
        var rows = RowsIn(people, "People").ToList();
        var count = people.Number("Count");
        // Read from this one file and not from the merged table, so that an avatar which the
        // backend doesn't see isn't accepted.
        var avatars = RowsIn(ContentJson.ReadObject(Path.Combine(content.Folders.Sources, Avatars)), "ProfileAvatarInfoList")
            .Select(row => row.Number("Type")).ToHashSet();
        // This is the list at the top of the file. The voice of each person is tested further
        // down.
        foreach (var voice in (people["Voices"] as JsonArray ?? []).Where(voice => !TalkRule.Voices.Contains(voice?.ToString())))
            yield return Wrong("people", "Voices", $"nobody speaks like \"{voice}\". Known are {string.Join(", ", TalkRule.Voices)}.");
        // Each entry must be a whole number within the border: 400 is refused, 401 passes, and so
        // does the last person. One bad entry is enough to report the list, and it is reported
        // once.
        foreach (var list in Newcomers.Where(list => people[list] is not JsonArray { Count: > 0 } numbers
            || numbers.Any(number =>
                number is not JsonValue value || !value.TryGetValue(out int known) || known < FirstFriend || known > count)))
            yield return Wrong("people", list, $"it must name somebody, and only people from {FirstFriend} to {count}.");
        // Groups have more than one row if a number is used twice, so each such number is reported
        // once and not for each of its rows. A single row is reported if its number is out of
        // range.
        foreach (var same in rows.GroupBy(row => row.Number("Number")).Where(same => same.Count() > 1 || same.Key < 1 || same.Key > count))
            yield return Wrong("people", $"Number {same.Key}", $"everybody has a number of his own, from 1 to {count}.");
        foreach (var row in rows)
        {
            if (!avatars.Contains(row.Number("Avatar")))
                yield return Wrong("people", Name(row), $"there is no avatar {row["Avatar"]} in {Avatars}.");
            if (!TalkRule.Voices.Contains(Text(row, "Voice")))
                yield return Wrong("people", Name(row), $"\"Voice\" must be one of {string.Join(", ", TalkRule.Voices)}.");
            // The value is a key into "Hours". A row without one reads as empty text and finds
            // nothing there.
            if (people["Hours"]?[Text(row, "Hours")] == null)
                yield return Wrong("people", Name(row), "\"Hours\" must be one of those at the top of the file.");
            // A person needn't have a gift. If there is one, all three parts count: the type must
            // be a resource, the subtype a known one, and the amount exactly 1.
            if (row["Gift"] is { } gift
                && (gift is not JsonObject goods || goods.Number("t") != ExchangeType.ResourceItem
                    || !content.Goods.ContainsKey(goods.Number("st")) || goods.Number("v") != 1))
                yield return Wrong("people", Name(row), "his gift must be one piece of something from ResourceItems: \"v\" is 1.");
        }
    }

    private static IEnumerable<Mistake> CheckClans(JsonObject clans, int people)
    {
        // Both sets live through the whole loop, because numbers of clans and homes of people must
        // be unique across all rows, not within one.
        var (numbers, taken) = (new HashSet<int>(), new HashSet<int>());
        foreach (var row in RowsIn(clans, "Clans"))
        {
            foreach (var field in ClanNumbers.Where(field => !IsWhole(row[field])))
                yield return Wrong("clans", Name(row), $"\"{field}\" must be a whole number.");
            // Add answers false for a number that is already in the set, so the first clan keeps
            // it and the later one is reported. A number out of range isn't added.
            if (row.Number("Number") is var number && (number is < 1 or > MostClans || !numbers.Add(number)))
                yield return Wrong("clans", Name(row), $"every clan has a \"Number\" of its own, from 1 to {MostClans}.");
            // An empty text passes, but a missing field doesn't.
            if (row["Country"]?.GetValueKind() != JsonValueKind.String)
                yield return Wrong("clans", Name(row), "\"Country\" must be a text, which is empty for the player's own.");
            var (first, members) = (row.Number("First"), row.Number("Members"));
            if (members is < 1 or > ClanConstants.MaxUserCount)
            {
                yield return Wrong("clans", Name(row), $"a clan has one to {ClanConstants.MaxUserCount} \"Members\".");
                // The rest of the row is skipped, because the count below is made from "Members"
                // and Enumerable.Range throws on a negative one. Mistakes in the friend, the way
                // of joining or the emblem show up once "Members" is right.
                continue;
            }

            // The friend is one of the members, but has a number outside the range. A clan of 10
            // with a friend takes 9 numbers in a row, and one without takes 10.
            var count = members - (row["Friend"] == null ? 0 : 1);
            // The last number is first + count - 1, so 391 with 10 people ends at 400 and just
            // passes. Count adds each number to the set as it goes, and comes out too low if one
            // of them was taken before. The range tests must come first, so that wrong ranges take
            // nobody's place.
            if (first < 1 || first + count > FirstFriend || Enumerable.Range(first, count).Count(taken.Add) < count)
                yield return Wrong("clans", Name(row), $"nobody lives in two clans, and from {FirstFriend} on live friends and newcomers.");
            // The friend goes into the same set as the others, so two clans can't share one.
            if (row["Friend"] != null
                && row.Number("Friend") is var friend && (friend < FirstFriend || friend > people || !taken.Add(friend)))
                yield return Wrong(
                    "clans", Name(row), $"its \"Friend\" must be from {FirstFriend} to {people}, and live in no other clan.");
            if (!Joining.Contains(Text(row, "Join")))
                yield return Wrong("clans", Name(row), $"\"Join\" must be one of {string.Join(", ", Joining)}.");
            // Keys are the numbers of the parts of an emblem and values are ids written as text,
            // so an id without quotes fails. Ids count from 1 up to the number of pictures for
            // that part. An emblem without any parts passes.
            if (row["Emblem"] is not JsonObject emblem
                || emblem.Any(part => !int.TryParse(part.Key, out var kind) || !int.TryParse(Text(emblem, part.Key), out var id)
                    || id < 1 || id > ClanConstants.GetPartCount((ClanEmblemData.Part)kind)))
                yield return Wrong("clans", Name(row), "its \"Emblem\" names a frame or a picture that doesn't exist.");
        }
    }

    private static IEnumerable<Mistake> CheckRequests(GameContent content, JsonObject clans)
    {
        const string key = ClanTuning.MaxRequestAmountKey;
        // Without a setting above 0 there is nothing to compare. A missing "Rhythm" is passed over
        // here, since CompanyNumberRule reports it.
        if (content.Setting(key) is > 0 and var wanted && clans["Rhythm"] is JsonObject rhythm && rhythm.Number("AskFor") != wanted)
            yield return Wrong("clans", "Rhythm", $"\"AskFor\" must be {wanted}, as \"{key}\" in the settings is for players.");
    }

    private static IEnumerable<Mistake> CheckTasks(GameContent content, JsonObject tasks)
    {
        // The empty object lets the two tests below run without a "Pace". That it is missing is
        // reported by CompanyNumberRule.
        var pace = tasks["Pace"] as JsonObject ?? [];
        if (pace.Number("Until") < 1)
            yield return Wrong("tasks", "Pace", "\"Until\" must be above 0: so many seconds neighbours take for their share.");
        // Equal values pass: with "Until" at 3600, a "RestAt" of 3600 is fine and 3599 is not.
        if (pace.Number("RestAt") < pace.Number("Until"))
            yield return Wrong("tasks", "Pace", "\"RestAt\" can't be before \"Until\", or a task is done before anybody has helped.");
        // Each gift is itself a list, and its length is bounded by what the board has room for.
        // That "Gifts" exists at all is tested in CheckLists.
        if (tasks["Gifts"] is JsonArray gifts
            && gifts.Any(gift => gift is not JsonArray { Count: > 0 and <= ClanBoardTemplates.MostRewards }))
            yield return Wrong("tasks", "Gifts", $"each holds one to {ClanBoardTemplates.MostRewards} things, as many as the board shows.");
        foreach (var same in RowsIn(tasks, "Tasks").GroupBy(row => row.Number("Id")).Where(same => same.Count() > 1 || same.Key < 1))
            yield return Wrong("tasks", $"Id {same.Key}", "every task has an \"Id\" of its own, above 0.");
        foreach (var row in RowsIn(tasks, "Tasks"))
        {
            var id = $"Id {row["Id"]}";
            if (row.Number("Target") < 1) yield return Wrong("tasks", id, "\"Target\" must be above 0.");
            // A wrong deed doesn't end the checks of the row, so its picture is still looked for.
            foreach (var fault in FaultsOfDeed(content, row)) yield return Wrong("tasks", id, fault);
            if (!content.Named.Has(TASK_THUMBNAILS_BUNDLENAME, Text(row, "ThumbnailName")))
                yield return Wrong("tasks", id, $"\"{TASK_THUMBNAILS_BUNDLENAME}\" has no picture \"{row["ThumbnailName"]}\".");
        }
    }

    /// <summary>What keeps the game from counting what members do for the task.</summary>
    private static IEnumerable<string> FaultsOfDeed(GameContent content, JsonObject row)
    {
        // Each test returns at once, because the next one builds on it: without a readable type
        // there is nothing to look up in Deeds or TaskTypes.
        if (!TaskParameters.TryRead(Text(row, "Type"), out var type))
            return [$"the game can't count \"{row["Type"]}\"."];
        if (!Deeds.Contains(type))
            return [$"the backend can't read {type}. Add it to its \"DeedType\", and then to the \"Deeds\" of {nameof(CompanyRule)}."];
        // The Name has to be the number written as text: a type with the value 12 needs a row with
        // the Id 12 and the Name "12".
        if (!content.RowsOf<Framework.Objectives.TaskTypeCollection>()
            .Any(known => known.Json.Number("Id") == (int)type && Text(known.Json, "Name") == $"{(int)type}"))
            return [$"TaskTypes needs a row with the Id {(int)type} and the same as its Name."];
        // Both lists must be there before the parameters are read into a TaskInfo below.
        if (row["TaskParameters"] is not JsonObject parameters || parameters["KeyList"] == null || parameters["ValueList"] == null)
            return ["\"TaskParameters\" must have a \"KeyList\" and a \"ValueList\", empty for none."];
        // Without its target: each member has islands of their own, with as much to do.
        var task = new TaskInfo { TaskParameters = parameters.Deserialize<KeyValueParameters>(ContentFormat.Options)! };
        return TaskRule.FaultsOfParameters(content, task, type);
    }
}
