/*
 * Merges the files of one collection into a single object and names its records. Join checks each
 * file's records for duplicates before Add appends them to what earlier files gave; lists grow,
 * while any other field may stand in one file only. RecordsOf walks a finished table for callers
 * that need a name for each record. Both rely on NameOf, so a change in KeyFields alters what
 * counts as a duplicate as well as how records are called.
 */
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;

namespace BrindleCove.ContentTools.Collections;

/// <summary>Puts a collection together from its files and finds records that stand twice, which the game would drop in silence.</summary>
internal static class CollectionJoiner
{
    /// <summary>What tells the records of a table apart. Tables that aren't named here go by "Id", if their records have one.</summary>
    private static readonly Dictionary<string, string[]> KeyFields = new()
    {
        ["BuffEvents"] = ["EventID"],
        ["BuffExchangeInfos"] = ["BuffKey"],
        ["CascadeEvents"] = ["CascadeId"],
        ["CharacterItemInfos"] = ["ItemName"],
        ["ClanRewardableActions"] = ["ActionType"],
        ["CoinValues"] = ["SubType"],
        ["Cutscenes"] = ["Name"],
        ["Dialogues"] = ["DialogueName"],
        ["Encounters"] = ["Type"],
        ["ExperienceTargets"] = ["Level"],
        ["FoundLetters"] = ["MapIndex", "Item"],
        ["FurnacePrizes"] = ["Type"],
        ["Haptics"] = ["name"],
        ["HeistInfos"] = ["Type"],
        ["IdleSpeechBubbles"] = ["IdleSpeechBubbleName"],
        ["Invitations"] = ["TranslationKey"],
        ["MapInfos"] = ["TemplateName"],
        ["MapItems"] = ["Type", "SubType"],
        ["MapSideQuests"] = ["MapSideQuestsId"],
        ["MerchantAvatars"] = ["CharacterId"],
        ["MergeConsumableInfoCollection"] = ["DefinitionId"],
        ["MergeEventCollection"] = ["BoardId"],
        ["MergeGeneratorInfoCollection"] = ["ChainOrder"],
        ["MiniGames"] = ["Name"],
        ["RanchItems"] = ["SubType"],
        ["RemoteMapItems"] = ["SubType"],
        ["ResourceItemRewardConvertInfos"] = ["SubType"],
        ["ResourceItems"] = ["Type"],
        ["RewardedAds"] = ["AdType"],
        ["SceneryRemarks"] = ["MapIndex", "TranslationKey", "Place"],
        ["Settings"] = ["Name"],
        ["SlotInfoCollection"] = ["GroupKey", "MinLevel"],
        ["Sounds"] = ["Key"],
        ["SpeechBubbles"] = ["SpeechBubbleName"],
        ["StoryQuests"] = ["QuestId"],
        ["TavernFoods"] = ["Type"],
        ["WildLifeInfos"] = ["AnimalId"],
    };

    private static readonly string[] UsualKey = ["Id"];

    /// <summary>
    /// Rows keep the order of the files and their order within each. The first duplicate or clash
    /// ends the work with a ContentException; no files give an empty object.
    /// </summary>
    public static JsonObject Join(string collection, IEnumerable<string> files)
    {
        var whole = new JsonObject();
        // The list is part of the key, so "Id 5" may stand once in each of two lists of a
        // collection. The value is the file that had the record first, for the message.
        var origins = new Dictionary<(string List, string Record), string>();
        foreach (var file in files)
        {
            foreach (var (field, value) in ContentJson.ReadObject(file).ToList())
            {
                foreach (var name in (value as JsonArray ?? []).OfType<JsonObject>().Select(record => NameOf(collection, record)))
                {
                    // Records without a key can't be compared and are all kept. A repeat within
                    // one file is caught too, and then the message names that file twice.
                    if (name != "" && !origins.TryAdd((field, name), file))
                        throw new ContentException($"{file}: {name} already stands in {origins[(field, name)]}.");
                }

                Add(whole, field, value, file);
            }
        }

        return whole;
    }

    /// <summary>
    /// All records of a table, named as people speak of them: "QuestId 1143", or "Seasons, row 3" where they have no key.
    /// </summary>
    public static IEnumerable<(string Name, JsonObject Record)> RecordsOf(string collection, JsonObject table)
    {
        foreach (var (field, value) in table)
        {
            // The index counts every entry, even those skipped below, so "row 3" is the third
            // entry in the list.
            foreach (var (index, row) in (value as JsonArray ?? []).Index())
            {
                if (row is not JsonObject record) continue;
                // Several key fields are joined, as in "MapIndex 2, Item 7"; those that the record
                // lacks are left out.
                var name = NameOf(collection, record);
                yield return (name == "" ? $"{field}, row {index + 1}" : name, record);
            }
        }
    }

    /// <summary>"" for a record without a key.</summary>
    private static string NameOf(string collection, JsonObject record) => string.Join(", ",
        from field in KeyFields.GetValueOrDefault(collection, UsualKey)
        where record.ContainsKey(field)
        select $"{field} {(record[field] is JsonArray list ? ContentJson.OneLine(list) : record[field])}");

    private static void Add(JsonObject whole, string field, JsonNode? value, string file)
    {
        // A field whose value is null counts as present, so a second file that has it ends in the
        // exception below.
        if (!whole.TryGetPropertyValue(field, out var there))
        {
            // A JsonNode can have only one parent, and this one still belongs to the object read
            // from its file; adding it without a clone would throw.
            whole[field] = value?.DeepClone();
        }
        else if (there is JsonArray list && value is JsonArray more)
        {
            foreach (var record in more)
            {
                list.Add(record?.DeepClone());
            }
        }
        else
        {
            throw new ContentException($"{file}: \"{field}\" already stands in another file of this collection.");
        }
    }
}
