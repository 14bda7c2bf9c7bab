/*
 * Checks the rows of items and decorations field by field: first the words and kinds of value a
 * field may hold, then whether the names in it lead to something that exists. Check gathers the
 * rows as Look records and runs all the tests over them, so one row can get several mistakes.
 * Where the program's source is at hand, Unread also takes from it which uses and fields the game
 * knows. NamesIn flattens a field to plain names, and Exists decides by the field's name where
 * each must be found.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using BrindleCove.ContentTools.Maps;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Decorations.Items;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Map.Ambience;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.ContentTools.Checks.Looks;

/// <summary>
/// The game can make every item and decoration from its row. What it can't make would stand in the way unseen, or keep its island shut.
/// </summary>
public sealed partial class ItemLookRule : IContentRule
{
    private static readonly string[] Bundles = [ItemLooks.Bundle, DecorationItemTemplateManager.BundleName];

    /// <summary>Beside those that the game reads: what all rows have, and what the tools need for islands.</summary>
    private static readonly string[] OtherFields = ["kind", "use", "layers", "key", "groupOf"];

    /// <summary>
    /// Tested only where the row has them; a field that has to be there is the concern of
    /// NeededFields.
    /// </summary>
    private static readonly string[] WholeNumbers = ["energy", "groupOf", "quest", "radius", "seconds"];
    private static readonly string[] Switches = ["flat", "floats", "quake"];
    /// <summary>
    /// The kind of value needs its own test, because NamesIn unpacks lists: "gift": ["x"] would
    /// pass Exists if the pack "x" is there, although only a single name may stand here.
    /// </summary>
    private static readonly string[] SingleNames = ["bare", "gift", "mender", "remains", "ringFor", "scene", "sleeper"];

    /// <summary>All others may have several pictures to choose from.</summary>
    private static readonly string[] HavingOnePicture = [FarmTemplates.Bed, TreeTemplates.Bed, DecorationItemTemplates.Kind];

    public IEnumerable<Mistake> Check(GameContent content)
    {
        // A row that is no JSON object counts as one without fields, so it is still reported, for
        // its missing "kind". The list is made once because every test below goes through it
        // again.
        var looks = content.Named.All.Where(row => Bundles.Contains(row.Bundle))
            .Select(row => new Look(row.Bundle, row.Name, row.Value as JsonObject ?? [])).ToList();
        return
        [
            .. content.Program.IsThere ? Unread(content, looks) : [],
            .. Wrong(looks, "kind", ["template"], isNeeded: true),
            .. Wrong(looks, "weather", Enum.GetNames<NaturalStationaryElementType>()),
            .. Wrong(looks, "bits", [.. ClearingEffects.ByName.Keys]),
            .. Wrong(looks, "touch", ["cells"]),
            .. from look in looks
               from field in Switches
               where look.Fields[field] is { } value && value.GetValueKind() is not (JsonValueKind.True or JsonValueKind.False)
               select look.Wrong($"its \"{field}\" must be true or false, without quotes."),
            .. from look in looks
               where look.Fields["top"] is { } height && height.GetValueKind() != JsonValueKind.Number
               select look.Wrong("its \"top\" must be a number, without quotes."),
            .. from look in looks
               from field in HavingOnePicture.Contains($"{look.Fields["use"]}") ? [.. SingleNames, "picture"] : SingleNames
               where look.Fields[field] is { } name && name.GetValueKind() != JsonValueKind.String
               select look.Wrong($"its \"{field}\" must be a single name."),
            .. from look in looks
               from part in ContentRow.PartsOf(look.Fields)
               from field in NeededFields.MissingIn(part)
               select look.Wrong($"its \"{field}\" is missing."),
            .. from look in looks
               where look.Fields["nightLooks"] is JsonArray nights && nights.Count != (look.Fields["looks"] as JsonArray)?.Count
               select look.Wrong("its \"nightLooks\" need one for each of its \"looks\"."),
            .. WrongShips(content, looks),
            .. from look in looks
               from field in WholeNumbers
               where look.Fields[field] is { } value && !IsWholeAndAboveZero(value)
               select look.Wrong($"its \"{field}\" must be a whole number above 0."),
            .. from look in looks
               from part in ContentRow.PartsOf(look.Fields)
               from field in part
               from name in NamesIn(field.Value)
               where !Exists(content, look, field.Key, name)
               select look.Wrong($"there is no \"{name}\" that could be its \"{field.Key}\"."),
        ];
    }

    /// <summary>
    /// Runs only if the program's source can be searched. Without it the patterns would find
    /// nothing, and nearly every field would be called unread.
    /// </summary>
    private static IEnumerable<Mistake> Unread(GameContent content, List<Look> looks)
    {
        // The pattern knows only certain ways of reading: IsTrue(row, "flat") makes "flat" known.
        // A field that is read in another way must be added to OtherFields, or all rows that use
        // it are reported.
        var fields = content.Program.Find(Fields()).Select(field => field.Name).Concat(OtherFields).ToHashSet();
        return
        [
            .. Wrong(looks, "use", [.. content.Program.Find(Kinds()).Select(kind => kind.Name), DecorationItemTemplates.Kind],
                isNeeded: true),
            .. from look in looks
               from field in look.Fields
               where !fields.Contains(field.Key)
               select look.Wrong($"nobody reads \"{field.Key}\". Correct it, or take it away."),
        ];
    }

    /// <summary>
    /// A missing field, or one that is null, is a mistake only if it is needed. Otherwise its text
    /// must equal one of the known words, capitals included: "touch": "cells" passes, "touch":
    /// "Cells" doesn't.
    /// </summary>
    private static IEnumerable<Mistake> Wrong(List<Look> looks, string field, string[] known, bool isNeeded = false) => looks
        .Where(look => look.Fields[field] is { } word ? !known.Contains($"{word}") : isNeeded)
        .Select(look => look.Wrong($"its \"{field}\" must be one of {string.Join(", ", known)}."));

    /// <summary>Other islands and windows know the ship's pictures by their names only.</summary>
    private static IEnumerable<Mistake> WrongShips(GameContent content, List<Look> looks)
    {
        // Counts up from 1 and stops at the first name without a picture, which is what ends the
        // huge range. With pictures for 1, 2 and 4 the result holds 1 and 2 only.
        var drawn = Enumerable.Range(1, int.MaxValue).Select(ShipLook.NameOf)
            .TakeWhile(name => content.Folders.FindPicture(MapItemBuilder.WorldAtlas, name) != null).ToList();
        // The first stage is the wreck and may have any name here; the rest must match the drawn
        // ships in number and order. With three ships drawn, "stages" needs four names. A ship
        // without "stages" is reported as well, as soon as one ship is drawn.
        return looks.Where(look => $"{look.Fields["use"]}" == SailInstaller.Ship)
            .Where(look => !NamesIn(look.Fields["stages"]).Skip(1).SequenceEqual(drawn))
            .Select(look => look.Wrong($"after the wreck its \"stages\" must be {string.Join(", ", drawn)}, as on other islands."));
    }

    /// <summary>
    /// Numbers in quotes, fractions such as 2.5, and whatever doesn't fit an int fail along with 0
    /// and below.
    /// </summary>
    private static bool IsWholeAndAboveZero(JsonNode value) =>
        value is JsonValue number && number.TryGetValue<int>(out var whole) && whole > 0;

    /// <summary>
    /// Lists give their plain values, objects the values without their keys, and anything else its
    /// own text. So {"corn": "corn_bed"} gives "corn_bed". Lists and objects nested inside are left
    /// out, and null gives one empty name.
    /// </summary>
    private static IEnumerable<string> NamesIn(JsonNode? value) => value switch
    {
        JsonArray list => list.OfType<JsonValue>().Select(name => $"{name}"),
        JsonObject fields => fields.Select(field => field.Value).OfType<JsonValue>().Select(name => $"{name}"),
        _ => [$"{value}"],
    };

    /// <summary>
    /// Fields without a case here count as fine, so a new field that names something needs its own,
    /// or misspelt names in it go unnoticed.
    /// </summary>
    private static bool Exists(GameContent content, Look look, string field, string name)
    {
        // The atlas comes from the whole row, even if the field belongs to one of its parts, and
        // is the world atlas if the row names none. For "ringFor" the beginning of a decoration's
        // name is enough: "bench" fits "bench_red". A quest number arrives as text and is parsed
        // back.
        return field switch
        {
            "picture" or "stages" => IsDrawn((string?)look.Fields["atlas"] ?? MapItemBuilder.WorldAtlas),
            "remains" or "bare" or "sprite" => IsDrawn(MapItemBuilder.WorldAtlas),
            "looks" or "nightLooks" => name == "" || IsDrawn(MapItemBuilder.WorldAtlas), // a lamp may be dark
            "key" or "layers" => content.Named.Has(ItemLooks.Bundle, name),
            "mender" or "sleeper" => content.Table<CharacterInfoCollection>().InfosByTemplateName.ContainsKey(name),
            "gift" => content.Table<RewardPackCollection>().PacksByName.ContainsKey(name),
            "expeditions" => content.HasMap(name),
            "ringFor" => content.Table<DecorationItemsCollection>().DecorationItems
                .Exists(decoration => decoration.TemplateName.StartsWith(name, StringComparison.Ordinal)),
            "scene" => content.Table<CutsceneInfoCollection>().InfosByName.ContainsKey(name),
            "quest" => int.TryParse(name, CultureInfo.InvariantCulture, out var quest) && content.HasQuest(quest),
            _ => true,
        };

        bool IsDrawn(string atlas) => content.Folders.FindPicture(atlas, name) != null;
    }

    /// <summary>Whoever makes a kind of items names it so.</summary>
    [GeneratedRegex(@"const string \w+ = ""(MapItem\.\w+)""")]
    private static partial Regex Kinds();

    /// <summary>Whoever makes an item asks its row in one of these ways.</summary>
    [GeneratedRegex(@"(?:GetProperty\(|(?:Text|IsTrue)\(row, )""(\w+)""")]
    private static partial Regex Fields();

    /// <summary>
    /// Keeps bundle and name beside the fields, so that every test can say where its mistake lies.
    /// </summary>
    private sealed record Look(string Bundle, string Name, JsonObject Fields)
    {
        public Mistake Wrong(string cure) => Mistake.InBundle(Bundle, Name, cure);
    }
}
