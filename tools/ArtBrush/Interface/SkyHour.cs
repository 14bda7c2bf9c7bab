namespace BrindleCove.ArtBrush.Interface;

/// <summary>The hour and the weather over an island, for its first picture. Colours run from above to the horizon.</summary>
public sealed record SkyHour(string Map)
{
    public required string[] Air { get; init; }

    /// <summary>Round the sun, from its middle outwards.</summary>
    public required string[] Glow { get; init; }

    public Point Sun { get; init; }

    /// <summary>From above, where the sea ends.</summary>
    public double Horizon { get; init; } = 420;

    /// <summary>"x y width height" of each high cloud.</summary>
    public double[][] Clouds { get; init; } = [];
    public string Disc { get; init; } = "#fffdf0";
    public double DiscSize { get; init; } = 46;

    /// <summary>With its seas. It throws light as the sun does.</summary>
    public bool IsMoon { get; init; }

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

    /// <summary>Of all that is turned away from the sun.</summary>
    public string Shade { get; init; } = "#123a5c";

    /// <summary>Each island is seen from here as it is from there: at one hour.</summary>
    public static SkyHour[] All { get; } =
    [
        // a golden morning
        new("Base")
        {
            Air = ["#2a8fca", "#6cc3da", "#bfe6da", "#ffe9b8", "#ffc987", "#ffa873"],
            Glow = ["#fff6cc@0.95", "#ffe6ac@0.62", "#ffd8b0@0.28", "#ffd0b0@0"],
            Rays = 0.8,
            HighClouds = ["#fffaf0", "#f6e3e6", "#9fb4e0"],
            LowClouds = ["#fff3cc", "#ffd6aa", "#f0a898"],
            Land = ["#f3b394", "#c08fa6"],
            Sea = ["#ffd49c", "#f2dca8", "#9fdcc8", "#4cc0cf", "#2aa9cb"],
        },
        // the sun has just come up behind a swing
        new("Sunrise")
        {
            Air = ["#2f7fc4", "#74b4d4", "#f3dcc0", "#ffcf8c", "#ffb066", "#ff9264"],
            Glow = ["#ffe48c@0.95", "#ffc868@0.6", "#ffb46c@0.26", "#ffb080@0"],
            DiscSize = 168,
            Disc = "#fffbe0",
            Rays = 0.6,
            HighClouds = ["#fff4dc", "#ffd3bc", "#b49cc8"],
            LowClouds = ["#fff0b8", "#ffc08c", "#ee9088"],
            Land = ["#f0a07c", "#b47c98"],
            Sea = ["#ffc880", "#f7d496", "#a8d8c0", "#4cbccb", "#2aa4c8"],
            Glitter = ["#fffbe0", "#ffcf6a"],
        },
        // the last hour of a day in late summer
        new("GardensOfGold")
        {
            Air = ["#3c78b4", "#7fa9c4", "#e9cfae", "#ffc873", "#ff9f4e", "#f87a4c"],
            Glow = ["#fff2b4@1", "#ffd67c@0.7", "#ffb46a@0.34", "#ffa070@0"],
            DiscSize = 150,
            Rays = 0.6,
            HighClouds = ["#fff0d0", "#ffc9a0", "#b08fb8"],
            LowClouds = ["#ffe9a0", "#ffb070", "#dd7a80"],
            Land = ["#e8935f", "#9c6a8c"],
            Sea = ["#ffba6c", "#f7c684", "#b9cfa8", "#4fb9c4", "#2ba4c4"],
            Glitter = ["#fff6c8", "#ffb84e"],
            Shade = "#52242c",
        },
        // a dry night after a day of rain, and the moon has just come up
        new("BramsDen")
        {
            Air = ["#0d1546", "#172a70", "#284694", "#4a62b0", "#7f82c4", "#caa4c0"],
            Glow = ["#ffe6c4@0.5", "#8270dc@0.4", "#5f64d0@0.2", "#4a5cc8@0"],
            DiscSize = 78,
            Disc = "#fff6dc",
            IsMoon = true,
            Rays = 0,
            HighClouds = ["#d6c6e8", "#8184c4", "#33428a"],
            LowClouds = ["#dcd4ea", "#8f98ce", "#4c60a4"],
            Land = ["#5f74b4", "#2f4486"],
            Sea = ["#b8a4cc", "#7484c4", "#3a64aa", "#1d4c8c", "#143c74"],
            Glitter = ["#fff8e4", "#ffdc9c"],
            Stars = 130,
            Shade = "#0f1c4c",
        },
        // the blue hour after a day of rain
        new("Event_LanternBay")
        {
            Air = ["#1f2f6e", "#34559a", "#6a83bd", "#b49cc4", "#f0b0a4", "#ffc890"],
            Glow = ["#ffe9b8@0.9", "#ffc79a@0.55", "#e8a2ac@0.28", "#b090c0@0"],
            DiscSize = 34,
            Disc = "#fff0c8",
            Rays = 0.3,
            HighClouds = ["#c6c4ea", "#8f97cc", "#4a5c9c"],
            LowClouds = ["#ffd3b0", "#c99ab8", "#6d6fa8"],
            Land = ["#8a7fae", "#4c5a90"],
            Sea = ["#f6bf9c", "#b9a3c0", "#6f92bc", "#2f81ab", "#1f7fa6"],
            Glitter = ["#fff0cc", "#ffb68c"],
            Stars = 70,
            Shade = "#1c2358",
        },
        // the sun has gone, and the lamp takes over
        new("LastPage")
        {
            Air = ["#101a50", "#1f3382", "#3f55a8", "#7d74b8", "#d58ca6", "#ffb584"],
            Glow = ["#ffd49a@0.7", "#ffa88c@0.4", "#d88cb0@0.2", "#9a80c0@0"],
            DiscSize = 20,
            Disc = "#ffe2b0",
            Rays = 0,
            HighClouds = ["#d8b4d4", "#7c78bc", "#3c488c"],
            LowClouds = ["#ffc49c", "#c484ac", "#5c5ca4"],
            Land = ["#8a6ca8", "#453f86"],
            Sea = ["#ffb08c", "#c08fb4", "#5f7cb8", "#2a5f9e", "#1b4480"],
            Glitter = ["#ffe2b8", "#ffa880"],
            Stars = 110,
            Shade = "#141c50",
        },
        // a short day in winter ends over fresh snow
        new("GlimmerLake")
        {
            Air = ["#5673c4", "#8c98d8", "#cdb4de", "#ffc4c4", "#ffcba2", "#ffb48c"],
            Glow = ["#fff0bc@0.95", "#ffd9a4@0.6", "#ffc0b0@0.3", "#f8b4cc@0"],
            DiscSize = 140,
            Disc = "#fffbe4",
            Rays = 0.4,
            HighClouds = ["#fff0ea", "#f6c8d4", "#a496d4"],
            LowClouds = ["#fff0cc", "#ffc8b4", "#d49cc4"],
            Land = ["#e8a8b4", "#9488c4"],
            Sea = ["#ffd0a0", "#f8c8bc", "#d4bce0", "#9cb0e4", "#7c98d8"],
            Glitter = ["#fffbe8", "#ffd09c"],
            Shade = "#3a3f94",
        },
        // the first stars over old woods: the only warm light is that of a book
        new("HiddenLibrary")
        {
            Air = ["#141a52", "#1f2a72", "#34408f", "#5a5aa6", "#8474b4", "#a488bc"],
            Glow = ["#b8b0e8@0", "#4648a0@0", "#4648a0@0", "#4648a0@0"],
            DiscSize = 1,
            Rays = 0,
            HighClouds = ["#8a86c4", "#5f62ac", "#3a4490"],
            LowClouds = ["#b29ccc", "#8c80bc", "#6468ac"],
            Land = ["#7a78b4", "#545a9c"],
            Sea = ["#a08cc0", "#7f7cba", "#5468ac", "#33559a", "#264886"],
            Glitter = ["#a89ad4", "#7c78bc"],
            Stars = 130,
            Shade = "#101844",
        },
        // the sun goes down into the sea, and takes its time
        new("TreasureIsland")
        {
            Air = ["#2b3186", "#5d409c", "#ad5292", "#f0706c", "#ff9c58", "#ffc262"],
            Glow = ["#ffe48c@0.95", "#ffb658@0.6", "#ff8a62@0.28", "#e87088@0"],
            DiscSize = 132,
            Disc = "#fff3ba",
            Rays = 0.3,
            HighClouds = ["#ffbe94", "#dc748e", "#7e4e98"],
            LowClouds = ["#ffd080", "#f4846e", "#a85490"],
            Land = ["#c4607c", "#6c3c80"],
            Sea = ["#ffc470", "#f39a76", "#b8708e", "#64609e", "#385492"],
            Glitter = ["#fff6cc", "#ffb65a"],
            Stars = 16,
            Shade = "#341c5c",
        },
        // a mild morning after a storm
        new("Tutorial")
        {
            Air = ["#2479cc", "#56aede", "#a9d9dc", "#ffe0a6", "#ffbf80", "#ff9e7e"],
            Glow = ["#ffeea0@0.95", "#ffd884@0.6", "#ffc898@0.26", "#ffc8a0@0"],
            DiscSize = 112,
            Disc = "#fffef0",
            Rays = 0.5,
            HighClouds = ["#fff8ea", "#ffdcd0", "#a8b4e0"],
            LowClouds = ["#fff2c0", "#ffc8a4", "#ee9c9c"],
            Land = ["#eeaa94", "#a08cb0"],
            Sea = ["#ffcf90", "#f6dca4", "#98dccc", "#3cc2d0", "#25a8cb"],
            Glitter = ["#fffef0", "#ffdc84"],
            Shade = "#54406c",
        },
    ];
}
