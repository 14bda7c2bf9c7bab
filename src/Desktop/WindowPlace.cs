using System.Text.Json;

namespace BrindleCove.Desktop;

/// <summary>Where the player left the window, in the units of the desktop.</summary>
public sealed record WindowPlace(int? X, int? Y, int Width, int Height, bool FullScreen, bool Maximized)
{
    public const int MinimumWidth = 1024;
    public const int MinimumHeight = 600;
    private const string FileName = "window.json";

    public static WindowPlace Usual { get; } = new(null, null, 1280, 720, false, false);

    public static WindowPlace Load(string folder)
    {
        if (!File.Exists(Path.Combine(folder, FileName))) return Usual; // the first start
        try
        {
            using var file = JsonDocument.Parse(File.ReadAllText(Path.Combine(folder, FileName)));
            return Read(file.RootElement);
        }
        catch (Exception error)
            when (error is IOException or JsonException or InvalidOperationException or FormatException or UnauthorizedAccessException)
        {
            return Usual; // somebody has damaged it
        }
    }

    // By hand, because the window waits for it: a serializer would take a twentieth of a second to get ready.
    private static WindowPlace Read(JsonElement file)
    {
        return new(
            Number(nameof(X)), Number(nameof(Y)), Math.Max(Number(nameof(Width)) ?? 0, MinimumWidth),
            Math.Max(Number(nameof(Height)) ?? 0, MinimumHeight),
            Is(nameof(FullScreen)), Is(nameof(Maximized)));

        int? Number(string name) =>
            file.TryGetProperty(name, out var value) && value.ValueKind == JsonValueKind.Number ? value.GetInt32() : null;
        bool Is(string name) => file.TryGetProperty(name, out var value) && value.ValueKind == JsonValueKind.True;
    }

    public void Save(string folder)
    {
        try
        {
            File.WriteAllText(Path.Combine(folder, FileName), JsonSerializer.Serialize(this));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Terminal.Complain($"The window's place can't be kept: {error.Message}");
        }
    }
}
