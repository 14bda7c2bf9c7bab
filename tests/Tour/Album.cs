using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The pictures of a tour, numbered as they were taken.</summary>
public sealed class Album(string folder)
{
    public static (int Width, int Height) Size => (1920, 1080);

    public int Count { get; private set; }

    public void Add(TestGame game, string name)
    {
        var file = Path.Combine(folder, $"{++Count:00}-{name}.png");
        game.Loop.SavePicture(file);
        Console.WriteLine(file);
        foreach (var error in game.Errors) Console.WriteLine($"  {error}");
    }
}
