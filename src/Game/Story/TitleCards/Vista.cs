namespace BrindleCove.Game.Story.TitleCards;

/// <summary>
/// How the first picture of an island is composed: who stands where in it. Lengths are pixels of its painting, counted from the upper left.
/// </summary>
/// <param name="Party">Maren, Arlen and Tobo. None where nobody has come yet.</param>
public sealed record Vista(params Pose[] Party)
{
    public const float Width = 1920;
    public const float Height = 1080;

    /// <summary>So much of the painting's height is one unit of the world: it says how large people are in it.</summary>
    public const float Unit = 188;

    /// <summary>Of the view's height, over the name: there nothing moves when the view isn't as wide as the painting.</summary>
    private const float Feet = 0.69f;

    /// <summary>With both hands towards it and the head bent, as one shows somebody a page.</summary>
    private const string Show = "ReadOut";
    private const string Look = "Look";
    private const string Wave = "Wave";
    private const string Cheer = "Cheer";
    private const string Sit = "Sit";

    private static readonly Dictionary<string, Vista> ByMap = new(StringComparer.Ordinal)
    {
        ["Tutorial"] = new(),
        ["Base"] = new(new(840, 738, Show), new(1215, 726, Look, LooksLeft: true), new(660, 768, Cheer)),
        ["TreasureIsland"] = new(new(780, 738, Show), new(1150, 726, Look, LooksLeft: true), new(1325, 768, Sit, LooksLeft: true)),
        ["GardensOfGold"] = new(new(780, 738, Show), new(1170, 726, Look, LooksLeft: true), new(600, 768, Cheer)),
        ["BramsDen"] = new(new(790, 738, Show), new(1190, 726, Look, LooksLeft: true), new(620, 768, Cheer)),
        ["GlimmerLake"] = new(new(790, 738, Show), new(1210, 726, Wave, LooksLeft: true), new(620, 768, Cheer)),
        ["HiddenLibrary"] = new(new(760, 738, Show), new(1150, 726, Look, LooksLeft: true), new(590, 768, Sit)),
        ["Event_KiteHill"] = new(new(800, 738, Show), new(1190, 726, Look, LooksLeft: true), new(620, 768, Cheer)),
        ["Event_LanternBay"] = new(new(800, 738, Show), new(1190, 726, Look, LooksLeft: true), new(620, 768, Sit)),
        ["Event_PancakeReef"] = new(new(790, 738, Show), new(1190, 726, Wave, LooksLeft: true), new(610, 768, Cheer)),
        ["Event_SnowglobeIsle"] = new(new(800, 738, Show), new(1190, 726, Look, LooksLeft: true), new(620, 768, Cheer)),
    };

    /// <summary>None: the island has no such picture.</summary>
    public static Vista? Of(string map) => ByMap.GetValueOrDefault(map);

    /// <summary>The painting fills the view.</summary>
    /// <returns>Where its upper left corner is, and how large its pixels are.</returns>
    public static (Vector2 Corner, float Scale) Fill(Vector2 view)
    {
        var scale = MathF.Max(view.X / Width, view.Y / Height);
        return (new((view.X - (Width * scale)) / 2, (view.Y - (Height * scale)) * Feet), scale);
    }
}

/// <summary>What somebody does in a <see cref="Vista"/>.</summary>
/// <param name="X">Of their feet, like <paramref name="Y"/>.</param>
/// <param name="Clip">The name of what they do.</param>
public readonly record struct Pose(float X, float Y, string Clip, bool LooksLeft = false)
{
    public Vector2 Feet => new(X, Y);
}
