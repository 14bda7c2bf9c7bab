using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Settings;

/// <summary>
/// The settings of all players. Each value travels as a text, an object as the JSON of it, and always in the same
/// order: the game compares the whole.
/// </summary>
/// <param name="ofHost">What the host of this backend adds.</param>
internal sealed class ServerSettings(IEnumerable<KeyValuePair<string, string>> ofHost)
{
    private static readonly Lazy<KeyValuePair<string, string>[]> Shipped = new(() =>
        [.. ContentFiles.Read("settings.json").Select(setting => KeyValuePair.Create(setting.Key, TextOf(setting.Value!)))]);

    // The host's come in the place of the others.
    private readonly List<KeyValuePair<string, string>> _texts =
    [
        .. Shipped.Value.Concat(ofHost).GroupBy(setting => setting.Key).Select(same => same.Last()),
    ];

    public Outcome Read(Call call) =>
        Outcome.Ok(new JsonObject(_texts.Select(setting => KeyValuePair.Create(setting.Key, (JsonNode?)setting.Value))));

    private static string TextOf(JsonNode value) =>
        value is JsonValue plain && plain.TryGetValue<string>(out var text) ? text : value.ToJsonString(WireText.Compact);
}
