using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using System.Text.Json.Serialization;
using BrindleCove.Framework.Backend.Services.CustomdataService;
using BrindleCove.Framework.Data;

namespace BrindleCove.Framework.Backend.Sync;

/// <summary>
/// Says what changed between two states of a record, in as few changes as are worth it. Fields that hold other records
/// have texts beside them, which are compared in their place.
/// </summary>
public static class PatchGenerator
{
    public const string OpRemove = "remove";
    public const string OpReplace = "replace";

    /// <summary>Above this share of changed entries, a map travels as a whole.</summary>
    private const float WholeMapShare = 0.75f;

    private static readonly ConcurrentDictionary<Type, (string Name, FieldInfo Field)[]> TypeCache = new();

    /// <param name="unsure">Names of fields that may not be as in the last state. They travel as a whole.</param>
    /// <exception cref="NotSupportedException">
    /// A field is of a kind that can't travel, or has no name to travel under: the cloud would never get it.
    /// </exception>
    public static List<Patch> CreatePatches(
        SerializableData lastData, SerializableData currentData, IReadOnlySet<string>? unsure = null)
    {
        ArgumentNullException.ThrowIfNull(lastData);
        var patches = new List<Patch>();
        foreach (var (name, field) in TypeCache.GetOrAdd(lastData.GetType(), GetFieldInfos))
        {
            var (path, current) = ("/" + name, field.GetValue(currentData));
            if (unsure?.Contains(name) == true) patches.Add(Whole(path, current));
            else patches.AddRange(GeneratePatch(field.FieldType, path, field.GetValue(lastData), current));
        }
        return patches;
    }

    /// <summary>The name of the field that is changed.</summary>
    public static string FieldOf(Patch patch) => ((string)patch.path!).Split('/')[1];

    private static (string Name, FieldInfo Field)[] GetFieldInfos(Type recordType) =>
    [
        .. recordType.GetFields(BindingFlags.Public | BindingFlags.Instance)
            .Where(field => !field.IsDefined(typeof(MirroredInAttribute)))
            .Select(field => (NameOf(field), field)),
    ];

    private static string NameOf(FieldInfo field) => field.GetCustomAttribute<JsonPropertyNameAttribute>()?.Name
        ?? throw new NotSupportedException($"{field.DeclaringType!.Name}.{field.Name} has no [JsonPropertyName]");

    private static IEnumerable<Patch> GeneratePatch(Type type, string path, object? last, object? current)
    {
        if (type == typeof(int) || type == typeof(long) || type == typeof(string))
            return Equals(last, current) ? [] : [Whole(path, current)];
        if (type == typeof(List<int>)) return GeneratePatch(path, (List<int>?)last ?? [], (List<int>?)current ?? []);
        if (type == typeof(List<string>)) return GeneratePatch(path, (List<string>?)last ?? [], (List<string>?)current ?? []);
        if (type == typeof(Dictionary<string, int>))
            return GeneratePatch(path, (Dictionary<string, int>?)last ?? [], (Dictionary<string, int>?)current ?? []);
        if (type == typeof(Dictionary<string, long>))
            return GeneratePatch(path, (Dictionary<string, long>?)last ?? [], (Dictionary<string, long>?)current ?? []);
        if (type == typeof(Dictionary<string, string>))
            return GeneratePatch(path, (Dictionary<string, string>?)last ?? [], (Dictionary<string, string>?)current ?? []);
        throw new NotSupportedException($"{path} is a {type.Name}. In a save record it must be a number, text, or a list or map of these");
    }

    private static IEnumerable<Patch> GeneratePatch<T>(string path, List<T> last, List<T> current) =>
        last.SequenceEqual(current) ? [] : [Whole(path, current)];

    private static IEnumerable<Patch> GeneratePatch<T>(string path, Dictionary<string, T> last, Dictionary<string, T> current)
    {
        if (current.Count == 0) return last.Count == 0 ? [] : [GetRemovePatch(path)];
        if (last.Count == 0 || HasInvalidCharacterInKey(last) || HasInvalidCharacterInKey(current)) return [GetReplacePatch(path, current)];

        var patches = new List<Patch>();
        foreach (var (key, value) in last)
        {
            if (!current.TryGetValue(key, out var now)) patches.Add(GetRemovePatch($"{path}/{key}"));
            else if (!EqualityComparer<T>.Default.Equals(value, now)) patches.Add(GetReplacePatch($"{path}/{key}", now));
        }
        foreach (var (key, value) in current)
            if (!last.ContainsKey(key)) patches.Add(GetReplacePatch($"{path}/{key}", value));

        return WholeMapShare * current.Count < patches.Count ? [GetReplacePatch(path, current)] : patches;
    }

    // A slash could be taken for the beginning of another part of the path.
    private static bool HasInvalidCharacterInKey<T>(Dictionary<string, T> map) => map.Keys.Any(key => key.Contains('/'));

    private static Patch Whole(string path, object? value) =>
        value is null or "" or ICollection { Count: 0 } ? GetRemovePatch(path) : GetReplacePatch(path, value);

    private static Patch GetReplacePatch(string path, object? value) => GetPatch(OpReplace, path, value);
    private static Patch GetRemovePatch(string path) => GetPatch(OpRemove, path, null);
    private static Patch GetPatch(string op, string path, object? value) => new() { op = op, path = path, value = value };
}
