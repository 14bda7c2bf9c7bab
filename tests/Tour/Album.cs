using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The pictures of a tour, numbered as they were taken.</summary>
public sealed class Album(string folder)
{
    /// <summary>In a window of so many lines.</summary>
    private const float ReadableAt = 720;
    private const float SmallestText = 15;
    private const float Tolerance = 4;

    /// <summary>Of the window, where a stop doesn't need another one.</summary>
    public static (int Width, int Height) Size { get; set; } = (1920, 1080);

    public int Count { get; private set; }

    public void Add(TestGame game, string name)
    {
        var file = Path.Combine(folder, $"{++Count:00}-{name}.png");
        game.Loop.SavePicture(file);
        Console.WriteLine(file);
        foreach (var error in game.Errors) Console.WriteLine($"  {error}");
        foreach (var label in Scenes.All<Label>()
            .Where(label => label is { Text: not "", Enabled: true } && label.Object.ActiveInHierarchy)) Judge(label);
    }

    /// <summary>Opens a window in place of those that are open, and takes its picture.</summary>
    public void Show(TestGame game, string name, BasePopupData window)
    {
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        game.Get<PopupManager>().Show(window);
        game.Seconds(1);
        Add(game, name);
    }

    /// <summary>Tells of texts that nobody can read, or that don't fit.</summary>
    private static void Judge(Label label)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        label.RectTransform.WorldCorners(corners);
        var (room, drawn) = (label.RectTransform.Rect.Size, label.DrawnSize);
        if (room.Y <= 0 || corners[1].X < 0 || corners[3].X > Screen.Size.X) return;
        var size = label.DrawnFontSize * Vector3.Distance(corners[0], corners[1]) / room.Y * ReadableAt / Math.Min(Screen.Size.Y,
            Screen.Size.X / Canvas.NarrowestShape);
        if (size is > 1 and < SmallestText) Console.WriteLine($"  small, {size:0}: {label.PlainText}");
        if (drawn.X > room.X + Tolerance || drawn.Y > room.Y + Tolerance) Console.WriteLine($"  too long: {label.PlainText}");
    }
}
