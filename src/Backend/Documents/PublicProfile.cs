using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Documents;

/// <summary>
/// What everybody may see of a player. They write it themselves, so it is looked at before others read it: their games trust in a
/// level that is a number.
/// </summary>
internal static class PublicProfile
{
    public const string Name = "na";
    public const string Level = "l";
    public const string Face = "aid";

    private static readonly string[] Numbers = [Level, Face, "lpr", "lgp", "optout"];
    private static readonly string[] Texts = [Name, "ull"];

    /// <summary>False for one that would put something else in the place of a number or text.</summary>
    public static bool Allows(DocumentPatch patch) =>
        patch.Removes || !Numbers.Concat(Texts).Contains(patch.Member)
            || (patch.Key == null && (patch.Value == null || Fits(patch.Member, patch.Value)));

    public static JsonObject Of(JsonObject document)
    {
        var profile = new JsonObject(Numbers.Concat(Texts)
            .Where(member => document[member] is { } value && Fits(member, value))
            .Select(member => KeyValuePair.Create(member, document[member]?.DeepClone())));
        if (profile.Text(Name) is { Length: > Limits.PublicNameCharacters } name) profile[Name] = Cut(name);
        return profile;
    }

    /// <summary>Of somebody made up, who has nothing else to show.</summary>
    public static JsonObject Of(int level, string name, int face) =>
        new(Numbers.Select(member => KeyValuePair.Create(member, (JsonNode?)0))) { [Level] = level, [Name] = name, [Face] = face };

    private static bool Fits(string member, JsonNode value) =>
        value is JsonValue plain && (Numbers.Contains(member) ? plain.TryGetValue<int>(out _) : plain.TryGetValue<string>(out _));

    /// <summary>Never through the middle of a character.</summary>
    private static string Cut(string name) =>
        name[..(Limits.PublicNameCharacters - (char.IsHighSurrogate(name[Limits.PublicNameCharacters - 1]) ? 1 : 0))];
}
