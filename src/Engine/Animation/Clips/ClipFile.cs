/*
 * Turns the JSON text of a clip into a Clip by replaying it on a ClipBuilder, so clips from
 * content and clips built in code obey the same rules. Read passes on the curves, show windows,
 * pictures and events, then has Finish make the clip. Nothing is caught here: malformed text or a
 * missing path or length throws to the caller.
 */
using System.Text.Json;

namespace BrindleCove.Engine.Animation.Clips;

/// <summary>
/// The form of clips in the content: <c>{"length":0.4,"loops":true,"curves":[{"path":"Body","property":"scale",
/// "keys":[[0,0.8],[0.3,1.05,"OutQuad"]]}],"show":[{"path":"Dust","from":0.1,"to":0.3}],"pictures":[{"path":"Wing",
/// "sprites":[[0,"wing-up"]]}],"events":[[0.4,"OnShowAnimationEnded","argument"]]}</c>.
/// </summary>
internal static class ClipFile
{
    public static Clip Read(string name, string json)
    {
        using var document = JsonDocument.Parse(json);
        var file = document.RootElement;
        var builder = new ClipBuilder();
        // Curves with the same path gather in one part, while a second show window or picture list
        // for a path replaces the first.
        foreach (var curve in List(file, "curves"))
            builder.Animate(Path(curve), ReadProperty(curve), [.. List(curve, "keys").Select(ReadKey)]);
        foreach (var window in List(file, "show"))
            builder.Show(Path(window), window.GetProperty("from").GetSingle(), window.GetProperty("to").GetSingle());
        foreach (var pictures in List(file, "pictures"))
            builder.Flip(Path(pictures),
                [.. List(pictures, "sprites").Select(picture => (picture[0].GetSingle(), picture[1].GetString()!))]);
        foreach (var clipEvent in List(file, "events"))
            builder.Event(clipEvent[0].GetSingle(), clipEvent[1].GetString()!,
                clipEvent.GetArrayLength() > 2 ? clipEvent[2].GetString() : null);
        return builder.Finish(name, file.GetProperty("length").GetSingle(),
            file.TryGetProperty("loops", out var loops) && loops.GetBoolean());
    }

    /// <summary>
    /// A missing list counts as empty, so a clip may leave out what it doesn't use; a value that
    /// isn't an array throws.
    /// </summary>
    private static IEnumerable<JsonElement> List(JsonElement element, string name) =>
        element.TryGetProperty(name, out var list) ? list.EnumerateArray() : [];

    private static string Path(JsonElement element) => element.GetProperty("path").GetString()!;

    private static Property ReadProperty(JsonElement curve) =>
        Enum.Parse<Property>(curve.GetProperty("property").GetString()!, ignoreCase: true);

    /// <summary>
    /// [0.3,1.05,"OutQuad"] gives 0.3, 1.05 and Ease.OutQuad; [0,0.8] leaves the ease null.
    /// </summary>
    private static Keyframe ReadKey(JsonElement key) => new(
        key[0].GetSingle(), key[1].GetSingle(), key.GetArrayLength() > 2 ? Enum.Parse<Ease>(key[2].GetString()!, ignoreCase: true) : null);
}
