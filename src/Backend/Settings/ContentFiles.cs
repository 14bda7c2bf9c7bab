/*
 * Reads JSON embedded in the assembly by exact resource name, through an Open that throws for an
 * unknown one; typed results are kept for the life of the process, while a JsonObject is parsed
 * anew on each call, so its caller may change it.
 */
using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace BrindleCove.Backend.Settings;

/// <summary>What designers decide about the backend, shipped inside it.</summary>
internal static class ContentFiles
{
    /// <summary>
    /// A constructor parameter without a default must stand in the JSON: a forgotten entry throws
    /// JsonException instead of becoming null or 0.
    /// </summary>
    private static readonly JsonSerializerOptions Typed = new()
    {
        Converters = { new JsonStringEnumConverter() },
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    public static JsonObject Read(string name)
    {
        using var file = Open(name);
        return (JsonObject)JsonNode.Parse(file)!;
    }

    /// <summary>All backends of a process share it: nobody writes into it.</summary>
    /// <exception cref="JsonException">The file holds something else.</exception>
    public static T Read<T>(string name) => Known<T>.Files.GetOrAdd(name, static name =>
    {
        // Threads that meet here may both parse, but GetOrAdd keeps one result; a throw stores
        // nothing, so the next call tries again.
        using var file = Open(name);
        return JsonSerializer.Deserialize<T>(file, Typed)!;
    });

    public static bool Has(string name) => typeof(ContentFiles).Assembly.GetManifestResourceInfo(name) != null;

    public static IEnumerable<string> Names(string beginning) =>
        typeof(ContentFiles).Assembly.GetManifestResourceNames().Where(name => name.StartsWith(beginning, StringComparison.Ordinal));

    private static Stream Open(string name) =>
        typeof(ContentFiles).Assembly.GetManifestResourceStream(name) ?? throw new FileNotFoundException($"No content file \"{name}\"");

    private static class Known<T>
    {
        /// <summary>
        /// Each T has its own dictionary, so one name read as two types gives two entries.
        /// </summary>
        public static readonly ConcurrentDictionary<string, T> Files = new(StringComparer.Ordinal);
    }
}
