using BrindleCove.Game.Map.Characters;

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
    private const string Wave = "Wave";
    private const string Cheer = "Cheer";

    /// <summary>The same without jumping, and for as long as somebody looks.</summary>
    private const string Hooray = "Hooray";
    private const string BeGlad = "BeGlad";
    private const string Reach = "Gather";
    private const string HoldMap = "HoldMap";

    /// <summary>It stands in the sand.</summary>
    private const string HoldSpade = "HoldSpade";

    /// <summary>Leaning over what they have found, with a hand on it.</summary>
    private const string Marvel = "Marvel";

    private const string ReadAloud = "ReadAloud";
    private const string HoldLantern = "HoldLantern";

    /// <summary>Sitting, and quite lost in a story.</summary>
    private const string Listen = "Listen";

    /// <summary>On something as high as a knee.</summary>
    private const string Perch = "Perch";

    /// <summary>With whoever stands next to them. The other two are for those who turn their backs to the viewer.</summary>
    private const string HandInHand = "HandInHand";
    private const string HandInHandAway = "HandInHandAway";
    private const string BetweenTwo = "BetweenTwo";

    private static readonly Dictionary<string, Vista> ByMap = new(StringComparer.Ordinal)
    {
        ["Tutorial"] = new(),
        ["Base"] = new(
            new(1060, 764, HandInHand, CharacterFacing.LeftDown),
            new(1266, 770, HandInHand, CharacterFacing.LeftDown),
            new(800, 648, Hooray, IsRaised: true)),
        ["TreasureIsland"] = new(
            new(492, 692, HoldMap),
            new(1328, 712, Marvel, CharacterFacing.LeftDown),
            new(706, 752, HoldSpade)),
        ["GardensOfGold"] = new(
            new(1110, 768, HandInHandAway, CharacterFacing.Up),
            new(820, 768, HandInHandAway, CharacterFacing.Up),
            new(965, 761, BetweenTwo, CharacterFacing.Up)),
        ["BramsDen"] = new(
            new(1130, 764, Show, CharacterFacing.LeftDown),
            new(1350, 754, BeGlad, CharacterFacing.LeftDown),
            new(700, 776, Show)),
        ["GlimmerLake"] = new(
            new(610, 776, Perch),
            new(1335, 776, Perch, CharacterFacing.LeftDown),
            new(800, 768, Perch)),
        ["HiddenLibrary"] = new(
            new(690, 752, ReadAloud),
            new(1165, 708, HoldLantern, CharacterFacing.LeftDown),
            new(960, 765, Listen, CharacterFacing.LeftDown, IsRaised: true)),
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
/// <param name="IsRaised">They are on top of something: their shadow doesn't reach the ground.</param>
public readonly record struct Pose(
    float X, float Y, string Clip, CharacterFacing Looks = CharacterFacing.RightDown, bool IsRaised = false)
{
    public Vector2 Feet => new(X, Y);
}
