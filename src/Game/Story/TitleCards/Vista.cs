using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Story.TitleCards;

/// <summary>How the first picture of an island is composed: the party round one thing, and few others. All lengths are in units of the screen.</summary>
/// <param name="Subject">The cell of what the party looks at.</param>
/// <param name="Height">How much of the island is seen from below to above.</param>
/// <param name="Place">Where the subject is seen, as shares of the view's width and height, from above.</param>
/// <param name="Party">Maren, Arlen and Tobo.</param>
/// <param name="Things">The cells of all else that is seen. None: whatever stands there.</param>
public sealed record Vista(Vector2I Subject, float Height, Vector2 Place, Pose[] Party, Vector2I[]? Things = null)
{
    /// <summary>With both hands towards it and the head bent, as one shows somebody a page.</summary>
    private const string Show = "ReadOut";
    private const string Look = "Look";
    private const string Wave = "Wave";
    private const string Cheer = "Cheer";
    private const string Sit = "Sit";

    private static readonly Dictionary<string, Vista> ByMap = new(StringComparer.Ordinal)
    {
        // a crate that the sea has brought, between the ship and the lighthouse
        ["Base"] = new(new(7, 79), 16.6f, new(0.69f, 0.69f), [new(-0.95f, 0.1f, Show), new(1, 0.3f, Look), new(-1.8f, -0.15f, Cheer)]),
        // the boot in which flowers grow
        ["TreasureIsland"] = new(new(5, 4), 6.4f, new(0.47f, 0.665f), [new(-1.15f, 0.25f, Show), new(1.2f, 0.45f, Look), new(1.8f, 0, Sit)],
            [new(4, 10), new(5, 8), new(6, 9), new(6, 10)]),
        // a nest on an old column
        ["GardensOfGold"] = new(new(10, 28), 6.3f, new(0.52f, 0.67f), [new(-1, 0.15f, Show), new(1.15f, 0.35f, Look), new(-1.95f, -0.2f, Cheer)],
            [new(8, 33), new(9, 32), new(7, 32), new(12, 26), new(13, 26)]),
        // a pearl that the tide has left
        ["BramsDen"] = new(new(40, 7), 6.6f, new(0.57f, 0.67f), [new(-1.15f, 0.3f, Show), new(1.15f, 0.35f, Look), new(0.05f, 0.75f, Cheer)],
            [new(38, 13), new(38, 12), new(38, 11), new(45, 7), new(45, 6), new(36, 9)]),
        // a snowman whom nobody has built
        ["GlimmerLake"] = new(new(9, 20), 6.8f, new(0.61f, 0.67f), [new(-1.25f, 0.15f, Show), new(1.1f, 0.75f, Wave), new(-2.1f, -0.3f, Cheer)],
            [new(13, 20), new(5, 25), new(9, 26), new(10, 26), new(5, 22)]),
        // books in a clearing
        ["HiddenLibrary"] = new(new(15, 16), 6.4f, new(0.5f, 0.64f), [new(-1, 0.15f, Show), new(1.15f, 0.3f, Look), new(-1.9f, -0.1f, Sit)],
            [new(10, 17), new(17, 11), new(17, 16)]),
    };

    /// <summary>None: the party stands side by side, wherever it has come to.</summary>
    public static Vista? Of(string map) => ByMap.GetValueOrDefault(map);

    /// <summary>The middle of the view, and of one with other sides than the usual ones, too.</summary>
    public Vector2 Middle => OnScreen(Subject) + new Vector2((0.5f - Place.X) * Height * Screen.Size.X / Screen.Size.Y, (Place.Y - 0.5f) * Height);

    public Vector3 PlaceOf(Pose pose) => IsometricHelper.IsometricToWorld((OnScreen(Subject) + pose.FromSubject) * MathF.Sqrt(2));

    /// <param name="cells">Of a thing.</param>
    public bool Shows(RectI cells) => Things == null || cells.Contains(Subject) || Array.Exists(Things, cells.Contains);

    private static Vector2 OnScreen(Vector2I cell) => IsometricHelper.WorldToIsometric(CellPlaces.CenterOf(cell)) / MathF.Sqrt(2);
}

/// <summary>What somebody does in a <see cref="Vista"/>.</summary>
/// <param name="Right">From the subject, like <paramref name="Up"/>. They turn towards it.</param>
/// <param name="Up">Farther off.</param>
/// <param name="Clip">The name of what they do.</param>
public readonly record struct Pose(float Right, float Up, string Clip)
{
    public Vector2 FromSubject => new(Right, Up);
}
