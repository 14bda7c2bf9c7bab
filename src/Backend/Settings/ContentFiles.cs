using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Settings;

/// <summary>What designers decide about the backend, shipped inside it.</summary>
internal static class ContentFiles
{
    public static JsonObject Read(string name)
    {
        using var file = typeof(ContentFiles).Assembly.GetManifestResourceStream(name)
            ?? throw new FileNotFoundException($"No content file \"{name}\"");
        return (JsonObject)JsonNode.Parse(file)!;
    }
}
