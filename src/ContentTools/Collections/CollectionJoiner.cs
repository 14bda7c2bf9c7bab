using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;

namespace BrindleCove.ContentTools.Collections;

/// <summary>Puts a collection together from its files and finds records that stand twice, which the game would drop in silence.</summary>
internal static class CollectionJoiner
{
    /// <summary>What tells the records of a list apart. Lists that aren't named here go by "Id", if their records have one.</summary>
    private static readonly Dictionary<string, string[]> KeyFields = new()
    {
        ["BuffExchangeInfos"] = ["BuffKey"],
        ["CascadeEvents"] = ["CascadeId"],
        ["CharacterItemInfos"] = ["ItemName"],
        ["ClanRewardableActions"] = ["ActionType"],
        ["CoinValues"] = ["SubType"],
        ["Cutscenes"] = ["Name"],
        ["Dialogues"] = ["DialogueName"],
        ["ExperienceTargets"] = ["Level"],
        ["Haptics"] = ["name"],
        ["IdleSpeechBubbles"] = ["IdleSpeechBubbleName"],
        ["MapInfos"] = ["TemplateName"],
        ["MapItems"] = ["Type", "SubType"],
        ["MapSideQuests"] = ["MapSideQuestsId"],
        ["MerchantAvatars"] = ["CharacterId"],
        ["MergeConsumableInfoCollection"] = ["DefinitionId"],
        ["MergeEventCollection"] = ["BoardId"],
        ["MiniGames"] = ["Name"],
        ["RanchItems"] = ["Type", "SubType"],
        ["RemoteMapItems"] = ["SubType"],
        ["ResourceItemRewardConvertInfos"] = ["SubType"],
        ["ResourceItems"] = ["Type"],
        ["RewardedAds"] = ["AdType"],
        ["Settings"] = ["Name"],
        ["Sounds"] = ["Key"],
        ["SpeechBubbles"] = ["SpeechBubbleName"],
        ["StoryQuests"] = ["QuestId"],
        ["WildLifeInfos"] = ["AnimalId"],
    };

    private static readonly string[] UsualKey = ["Id"];

    public static JsonObject Join(string collection, IReadOnlyList<string> files)
    {
        var whole = new JsonObject();
        foreach (var file in files)
        {
            foreach (var (field, value) in ContentJson.ReadObject(file).ToList())
            {
                Add(whole, field, value, file);
            }
        }

        var keyFields = KeyFields.GetValueOrDefault(collection, UsualKey);
        foreach (var (field, list) in whole.Where(f => f.Value is JsonArray))
        {
            RefuseDoubles(collection, field, (JsonArray)list!, keyFields);
        }

        return whole;
    }

    /// <summary>How people speak of a record: "QuestId 1143".</summary>
    public static string NameOf(string collection, JsonObject record) => string.Join(", ", KeyFields.GetValueOrDefault(collection, UsualKey)
        .Where(record.ContainsKey).Select(field => $"{field} {record[field]}"));

    private static void Add(JsonObject whole, string field, JsonNode? value, string file)
    {
        if (!whole.TryGetPropertyValue(field, out var there))
        {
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

    private static void RefuseDoubles(string collection, string field, JsonArray records, string[] keyFields)
    {
        var seen = new HashSet<string>();
        foreach (var record in records.OfType<JsonObject>().Where(r => keyFields.All(r.ContainsKey)))
        {
            var key = string.Join(" ", keyFields.Select(k => record[k]?.ToJsonString()));
            if (!seen.Add(key))
            {
                throw new ContentException($"Collection \"{collection}\": {field} holds {string.Join(" and ", keyFields)} {key} twice.");
            }
        }
    }
}
