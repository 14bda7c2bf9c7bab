using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Story.TitleCards;

/// <summary>
/// How the first picture of an island is composed, and the last one of the story: who stands where in it. Lengths are pixels of its
/// painting, counted from the upper left.
/// </summary>
/// <param name="Party">Maren, Arlen and Tobo. Whoever is missing is in the painting itself, or hasn't come yet.</param>
public sealed record Vista(params Pose[] Party)
{
    public const float Width = 1920;
    public const float Height = 1080;

    /// <summary>With it the story ends.</summary>
    public const string LastPage = "LastPage";

    /// <summary>So much of the painting's height is one unit of the world: it says how large people are in it.</summary>
    public float Unit { get; init; } = 188;

    /// <summary>The party is in the painting itself, as far as it has come.</summary>
    public bool IsPeopled { get; init; }

    /// <summary>Of the view's height, over the name: there nothing moves when the view is wider than the painting.</summary>
    private const float Feet = 0.69f;

    /// <summary>With both hands towards it and the head bent, as one shows somebody a page.</summary>
    private const string Show = "ReadOut";
    private const string Wave = "Wave";
    private const string Cheer = "Cheer";

    /// <summary>The same without jumping, and for as long as somebody looks.</summary>
    private const string BeGlad = "BeGlad";
    private const string Reach = "Gather";

    /// <summary>For the boats that come home.</summary>
    private const string HoldUpLantern = "HoldUpLantern";

    private static readonly Dictionary<string, Vista> ByMap = new(StringComparer.Ordinal)
    {
        [MapTypeHelper.TutorialMapIndex] = new() { IsPeopled = true }, // Arlen sits in his boat, and the others are yet to come
        [MapTypeHelper.BaseMapIndex] = new() { IsPeopled = true }, // two sit on a log and watch Tobo on his swing
        [MapTypeHelper.FirstExpeditionIndex] = new() { IsPeopled = true }, // they sit on a chest
        ["GardensOfGold"] = new() { IsPeopled = true }, // Tobo has jumped into a heap of leaves
        ["BramsDen"] = new() { IsPeopled = true }, // they sit in a boat
        ["GlimmerLake"] = new() { IsPeopled = true }, // they build a snowman
        ["HiddenLibrary"] = new() { IsPeopled = true }, // they read a book
        [LastPage] = new(
            new Pose(1330, 846, HoldUpLantern, CharacterFacing.RightUp)) // the others are in the painting
        {
            Unit = 114,
        },
        ["Event_KiteHill"] = new(
            new(800, 738, BeGlad), new(1190, 726, Show, CharacterFacing.LeftDown), new(640, 768, Cheer)),
        ["Event_LanternBay"] = new(
            new(1200, 738, Show, CharacterFacing.LeftDown), new(790, 726, BeGlad), new(1370, 768, BeGlad, CharacterFacing.LeftDown)),
        ["Event_PancakeReef"] = new(
            new(790, 738, BeGlad), new(1190, 726, Wave, CharacterFacing.LeftDown), new(1350, 768, Reach, CharacterFacing.Left)),
        ["Event_SnowglobeIsle"] = new(
            new(780, 738, Show, CharacterFacing.Right), new(620, 726, BeGlad), new(1190, 768, Cheer, CharacterFacing.LeftDown)),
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
public readonly record struct Pose(float X, float Y, string Clip, CharacterFacing Looks = CharacterFacing.RightDown)
{
    public Vector2 Feet => new(X, Y);
}
