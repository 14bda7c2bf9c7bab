using System.Text;
using System.Text.Json.Nodes;

namespace BrindleCove.Game.Tests.Bank;

/// <summary>What the backend would answer.</summary>
internal static class GatewayAnswer
{
    public static HttpAnswer With(JsonNode body) =>
        new(HttpEnd.Finished, 200, "OK", Encoding.UTF8.GetBytes(body.ToJsonString()),
            new Dictionary<string, string> { ["X-Gateway-Version"] = "1" });
}
