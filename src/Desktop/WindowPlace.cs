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
        try
        {
            var place = JsonSerializer.Deserialize<WindowPlace>(File.ReadAllText(Path.Combine(folder, FileName))) ?? Usual;
            return place with { Width = Math.Max(place.Width, MinimumWidth), Height = Math.Max(place.Height, MinimumHeight) };
        }
        catch (Exception error) when (error is IOException or JsonException or UnauthorizedAccessException)
        {
            return Usual; // the first start, or a file that somebody damaged
        }
    }

    public void Save(string folder)
    {
        try
        {
            File.WriteAllText(Path.Combine(folder, FileName), JsonSerializer.Serialize(this));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The window's place can't be kept: {error.Message}");
        }
    }
}
