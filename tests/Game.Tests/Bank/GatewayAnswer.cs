/*
 * Builds finished HTTP answers as the backend would send them, so tests can feed in a failure, a
 * refusal or a body; each carries the gateway's version header.
 */
using System.Text;
using System.Text.Json.Nodes;

namespace BrindleCove.Game.Tests.Bank;

/// <summary>What the backend would answer.</summary>
internal static class GatewayAnswer
{
    /// <summary>A fault of the backend itself.</summary>
    public static HttpAnswer Broken { get; } =
        new(HttpEnd.Finished, 500, "Broken", [], new Dictionary<string, string> { ["X-Gateway-Version"] = "1" });

    /// <summary>
    /// Three dollar signs keep the JSON's own braces literal. The code goes in unescaped, so pass
    /// plain words.
    /// </summary>
    public static HttpAnswer Refusal(string code) =>
        new(HttpEnd.Finished, 403, "Forbidden", Encoding.UTF8.GetBytes($$$"""{"error":{"code":"{{{code}}}"}}"""),
            new Dictionary<string, string> { ["X-Gateway-Version"] = "1" });

    public static HttpAnswer With(JsonNode body) =>
        new(HttpEnd.Finished, 200, "OK", Encoding.UTF8.GetBytes(body.ToJsonString()),
            new Dictionary<string, string> { ["X-Gateway-Version"] = "1" });
}
