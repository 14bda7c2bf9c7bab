namespace BrindleCove.ArtBrush.Interface;

/// <summary>The hour and the weather over an island, for its first picture. Colours run from above to the horizon.</summary>
public sealed record SkyHour(string Map)
{
    public required string[] Air { get; init; }

    /// <summary>Round the sun, from its middle outwards.</summary>
    public required string[] Glow { get; init; }

    public required Point Sun { get; init; }
    public string Disc { get; init; } = "#fffdf0";
    public double DiscSize { get; init; } = 46;

    /// <summary>How strong its rays are, as a share.</summary>
    public double Rays { get; init; } = 1;

    /// <summary>The light, the middle and the shade of clouds, high ones first, then those at the horizon.</summary>
    public required string[] HighClouds { get; init; }
    public required string[] LowClouds { get; init; }

    /// <summary>The side of far islands towards the sun, and the other one.</summary>
    public required string[] Land { get; init; }

    /// <summary>From the horizon towards the viewer.</summary>
    public required string[] Sea { get; init; }
    public string[] Glitter { get; init; } = ["#fffbe0", "#ffd27a"];
    public int Stars { get; init; }

    /// <summary>Of the island, as they are seen at its far end.</summary>
    public required string[] Trees { get; init; }

    /// <summary>Right before the viewer, in the upper corners and in the lower ones, and the colour of the shade there.</summary>
    public required NearPlant[] Above { get; init; }
    public required NearPlant[] Below { get; init; }
    public string Shade { get; init; } = "#123a5c";


    /// <summary>The ground in the lower corners, lit and in the shade.</summary>
    public required string[] Bank { get; init; }
    public bool HasGrass { get; init; } = true;

    /// <summary>One looks at it over the sea, and the sun glitters there.</summary>
    public bool IsSeenFromSea { get; init; }

    /// <summary>The sun stands on the right.</summary>
    public bool IsMirrored { get; init; }

    /// <summary>Each island is seen from here as it is from there: at one hour.</summary>
    public static SkyHour[] All { get; } =
    [
        // a golden morning
        new("Base")
        {
            Air = ["#2a8fca", "#6cc3da", "#bfe6da", "#ffe9b8", "#ffc987", "#ffa873"],
            Glow = ["#fff6cc@0.95", "#ffe6ac@0.62", "#ffd8b0@0.28", "#ffd0b0@0"],
            Sun = new(1060, 392),
            HighClouds = ["#fffaf0", "#f6e3e6", "#9fb4e0"],
            LowClouds = ["#fff3cc", "#ffd6aa", "#f0a898"],
            Land = ["#f3b394", "#c08fa6"],
            Sea = ["#ffd49c", "#f2dca8", "#9fdcc8", "#4cc0cf", "#2aa9cb"],
            Trees = ["oak", "oak-2", "pine", "pine-2", "pine-3", "hazel"],
            Above = [new("palm", -100, 640, 2.3), new("palm", 2030, 670, 2.4)],
            Below = [new("rose-bush", 90, 1100, 2.3), new("daisies", 330, 1085, 1.5),
                new("sea-grape", 1800, 1095, 2.3), new("daisies-2", 1560, 1085, 1.5)],
            Bank = ["#b9d654", "#2f7444"],
        },
        // the last hour of a day in late summer
        new("GardensOfGold")
        {
            Air = ["#3c78b4", "#7fa9c4", "#e9cfae", "#ffc873", "#ff9f4e", "#f87a4c"],
            Glow = ["#fff2b4@1", "#ffd67c@0.7", "#ffb46a@0.34", "#ffa070@0"],
            Sun = new(430, 396),
            IsMirrored = true,
            DiscSize = 56,
            HighClouds = ["#fff0d0", "#ffc9a0", "#b08fb8"],
            LowClouds = ["#ffe9a0", "#ffb070", "#dd7a80"],
            Land = ["#e8935f", "#9c6a8c"],
            Sea = ["#ffba6c", "#f7c684", "#b9cfa8", "#4fb9c4", "#2ba4c4"],
            Glitter = ["#fff6c8", "#ffb84e"],
            Trees = ["gold-beech", "gold-beech-2", "gold-beech-3", "topiary", "topiary-2"],
            Above = [new("gold-beech", -130, -90, 1.75, 128)],
            Below = [new("sunflower", 110, 1110, 2.1), new("marigold", 320, 1090, 1.7),
                new("marble-2", 1800, 1085, 1.9), new("marigold-2", 1560, 1095, 1.7)],
            Shade = "#4a2450",
            Bank = ["#f0c04a", "#8a5a34"],
        },
        // the blue hour after a day of rain
        new("BramsDen")
        {
            Air = ["#1f2f6e", "#34559a", "#6a83bd", "#b49cc4", "#f0b0a4", "#ffc890"],
            Glow = ["#ffe9b8@0.9", "#ffc79a@0.55", "#e8a2ac@0.28", "#b090c0@0"],
            Sun = new(380, 412),
            IsMirrored = true,
            DiscSize = 34,
            Disc = "#fff0c8",
            Rays = 0.55,
            HighClouds = ["#c6c4ea", "#8f97cc", "#4a5c9c"],
            LowClouds = ["#ffd3b0", "#c99ab8", "#6d6fa8"],
            Land = ["#8a7fae", "#4c5a90"],
            Sea = ["#f6bf9c", "#b9a3c0", "#6f92bc", "#2f81ab", "#1f7fa6"],
            Glitter = ["#fff0cc", "#ffb68c"],
            Stars = 70,
            Trees = ["storm-pine", "storm-pine-2", "pine", "pine-2", "basalt"],
            Above = [new("storm-pine", -130, 430, 2.3), new("storm-pine-2", 2060, 400, 2.2)],
            Below = [new("storm-lamp-on", 130, 1085, 1.7), new("heather", 330, 1085, 1.8), new("heather-2", 1800, 1090, 2.1)],
            Shade = "#1c2358",
            Bank = ["#7f8fb0", "#2c3566"],
        },
        // light over fresh snow
        new("GlimmerLake")
        {
            Air = ["#5f9fd8", "#9cc8ea", "#d4e4f4", "#fbe3ea", "#ffd0c8", "#ffbfae"],
            Glow = ["#ffffff@0.95", "#fff0e0@0.7", "#ffdce0@0.36", "#ffe0ea@0"],
            Sun = new(730, 372),
            DiscSize = 40,
            Disc = "#ffffff",
            Rays = 0.8,
            HighClouds = ["#ffffff", "#f3e6f2", "#a9bce6"],
            LowClouds = ["#fffaf4", "#fbd8da", "#c9b2da"],
            Land = ["#f6e6f0", "#a9b4da"],
            Sea = ["#ffdccc", "#f0dcea", "#c2dcf0", "#8cc6e4", "#6ab4dc"],
            Glitter = ["#ffffff", "#ffe0c8"],
            Trees = ["snow-fir", "snow-fir-2", "snow-fir-3"],
            Above = [new("snow-fir", -110, 960, 2.9), new("snow-fir", 2020, 940, 2.7)],
            Below = [new("snow-log", 130, 1090, 1.9), new("frostberry", 400, 1100, 1.7),
                new("frost-lantern", 1790, 1075, 1.8), new("frostberry-2", 1590, 1100, 1.6)],
            Shade = "#3a4f96",
            Bank = ["#ffffff", "#8fa4dc"],
            HasGrass = false,
        },
        // a green morning, when mist leaves the woods
        new("HiddenLibrary")
        {
            Air = ["#3f9f9c", "#7fc8b0", "#c2e6b8", "#f2f3b4", "#ffe79a", "#ffdb90"],
            Glow = ["#fffde0@1", "#fdf6b4@0.7", "#e8f0a8@0.34", "#d8efb0@0"],
            Sun = new(800, 370),
            DiscSize = 44,
            Rays = 1.2,
            HighClouds = ["#fdfff0", "#dcefd2", "#8fc0b4"],
            LowClouds = ["#fffbd4", "#e6eeb0", "#a3c8a4"],
            Land = ["#b9cf8c", "#6fa492"],
            Sea = ["#ffe9a4", "#e3ecb0", "#9cdcc0", "#4cc0c4", "#2aa9c4"],
            Trees = ["old-oak", "old-oak-2", "oak", "oak-2", "shelf-oak"],
            Above = [new("old-oak", -150, -110, 1.6, 128), new("oak-2", 2060, -100, 1.75, -128)],
            Below = [new("fern", 90, 1090, 2.2), new("book-drift", 340, 1085, 1.5),
                new("nest-lamp", 1800, 1075, 1.7), new("fern-3", 1610, 1095, 1.7)],
            Shade = "#12404a",
            Bank = ["#a4cf58", "#2a6a4c"],
        },
        // a late afternoon under palms
        new("TreasureIsland")
        {
            Air = ["#2d74bc", "#6fa4d0", "#d8b4c8", "#ffb08c", "#ff8e6c", "#ff7a66"],
            Glow = ["#fff0b0@1", "#ffcf80@0.7", "#ffa478@0.36", "#ff9080@0"],
            Sun = new(640, 398),
            IsMirrored = true,
            DiscSize = 60,
            HighClouds = ["#ffeadc", "#ffb8a8", "#a884bc"],
            LowClouds = ["#ffe0a4", "#ff9c7c", "#c86c90"],
            Land = ["#d97f74", "#84608e"],
            Sea = ["#ffa878", "#f7b890", "#b4c4b0", "#46b8c6", "#2aa9cb"],
            Glitter = ["#fff4cc", "#ffae62"],
            Trees = ["palm", "palm-2", "palm-3", "banyan", "syrup-palm"],
            Above = [new("palm", -110, 650, 2.4), new("palm", 2030, 690, 2.3)],
            Below = [new("granite", 90, 1095, 2), new("fern-3", 320, 1090, 1.7),
                new("sea-chest", 1780, 1085, 1.7), new("fern", 1580, 1100, 1.6)],
            Shade = "#43265c",
            Bank = ["#ffdca0", "#b0765c"],
            HasGrass = false,
        },
        // noon on the first beach
        new("Tutorial")
        {
            Air = ["#1c86d4", "#3fa8e4", "#7fccee", "#b8e8f0", "#e4f6e8", "#fff4d0"],
            Glow = ["#ffffff@1", "#fffbe0@0.7", "#fff6d0@0.3", "#f0faf0@0"],
            Sun = new(470, 196),
            IsMirrored = true,
            DiscSize = 52,
            Disc = "#ffffff",
            HighClouds = ["#ffffff", "#eef4fc", "#9cc4ec"],
            LowClouds = ["#ffffff", "#f4f4ec", "#b4d4e8"],
            Land = ["#a4d4b0", "#6cacc0"],
            Sea = ["#d8f4e0", "#a4ecdc", "#62dcd6", "#38c0d4", "#25a8cb"],
            Glitter = ["#ffffff", "#fff0b0"],
            Trees = ["palm", "palm-2", "palm-3", "banyan", "banyan-2"],
            Above = [new("palm", -90, 660, 2.4), new("palm", 2040, 690, 2.4)],
            Below = [new("granite-2", 90, 1090, 2), new("beach-shells", 340, 1085, 1.6),
                new("fern-2", 1830, 1095, 2.2), new("beach-starfish", 1560, 1085, 1.6)],
            Bank = ["#ffe9b4", "#c99a64"],
            HasGrass = false,
            IsSeenFromSea = true,
        },
    ];
}
