using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Clans;

/// <summary>What the game calls a counter is something that a clan fills together. This is the same for all kinds of them.</summary>
internal static class CounterForm
{
    /// <summary>One of those who have added to it, with their sum and when they did last.</summary>
    /// <param name="id">Their app user id.</param>
    public static KeyValuePair<string, JsonNode?> Actor(string id, int sum, long time) =>
        new("user:" + id, new JsonObject { ["time"] = time, ["value"] = sum });

    /// <summary>For whoever has just added to it: how far it is.</summary>
    public static JsonObject ProgressOf(JsonObject counter, int clan)
    {
        var task = counter["tasks"]![0]!;
        return new()
        {
            ["clanId"] = clan,
            ["counterId"] = counter["id"]!.DeepClone(),
            ["taskIndex"] = 0,
            ["current"] = task["current"]!.DeepClone(),
            ["goal"] = task["goal"]!.DeepClone(),
            ["actors"] = task["actors"]!.DeepClone(),
        };
    }
}
