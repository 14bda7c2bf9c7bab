/*
 * Puts together the look of the moss season from stamps, colours and litter rules. Season receives
 * two delegates, one that builds the stamps, largely from the ramps in MossPlants, and Strewn,
 * which builds the litter; the colours are set directly on the object.
 */
using static BrindleCove.Painting.Ground.Blend;
using static BrindleCove.Painting.Ground.Seasons.MossPlants;

namespace BrindleCove.Painting.Ground.Seasons;

/// <summary>A green afternoon under old trees: deep moss, old parquet, and pages everywhere.</summary>
internal static class MossSeason
{
    public static readonly Season Look = new(() => new()
    {
        Tufts = GroundStamps.Tufts(Moss),
        Clover = GroundStamps.Clover(Moss),
        Blossoms = GroundStamps.Blossoms(Moss, "#fffdf2", "#ffe9a8", "#fffdf2", "#d6f0e4", "#f6d8e6", "#fffdf2"),
        Blades = GroundStamps.Blades(Moss),
        Reeds = GroundStamps.Reeds(Elder),
        Cobbles = GoldPlants.Leaves(),
        Grains = GroundStamps.Grains(Palette.Sand[5], Palette.Sand[1], "#8a6a4a"),
        Ripples = GroundStamps.Ripples(Palette.Sand),
        Pebbles = GroundStamps.Pebbles(Palette.Stone, Moss),
        Boulders = GroundStamps.Boulders(Rock),
        Steps = GroundStamps.Steps("#4e4a55", "#8b8880", "#b9b8a0", "#eae8cc"),
        Reefs = GroundStamps.Reefs(Rock),
        Waves = GroundStamps.Waves("#c0f4e6"),
        Furrows = GoldPlants.Leaves(),
    }, Strewn)
    {
        // Lane and Soil share one green. The parquet's wood ramp needs six steps, since the
        // floor's painter reads Wood[5] for the light on the boards.
        Shadow = "#4f7cac",
        Light = ["#fff2b0", "#ffe894", "#ffdc78", "#ffd468", "#ffd468"],
        Ground = new()
        {
            Grass = C("#86b84a"),
            GrassDark = C("#4a7a3a"),
            GrassShade = C("#4a9256"),
            GrassSun = C("#cfdd68"),
            GrassRim = C("#dcec8c"),
            Wood = C("#33704a"),
            WoodDeep = C("#245448"),
            Lane = C("#7f9c48"),
            LaneLight = C("#8fae50"),
            LaneLine = C("#5c823e"),
            Soil = C("#7f9c48"),
            SoilDark = C("#688a40"),
            Rock = Ramp("#4e4a55", "#6f6e70", "#94948a", "#babaa4", "#dedcc0", "#f8f6e0"),
        },
        Parquet = new()
        {
            Wood = Ramp("#5c4438", "#836148", "#a5805a", "#c2a074", "#d9bf94", "#efe0b8"),
            Joint = C("#5c4634"),
            Moss = C("#5f8c3e"),
            MossLight = C("#9cc654"),
        },
    };

    /// <summary>
    /// Each rule returns a weight for a place, and 0 rules it out. Pages need land more than 60 in
    /// from the shore, off cliffs and creeks, and then get .3 plus half the tone: tone .4 gives .5,
    /// tone -.4 gives .1. On meadow far from a wood mushrooms keep .15, while fronds fade out.
    /// </summary>
    private static Litter[] Strewn() =>
    [
        new(Cushions(), 74, (t, x, y) => t.IsMeadow(x, y, 20) ? Rise(-.2f, .4f, t.Fine.At(x, y) - (t.Tone.At(x, y) * .5f)) * .8f : 0),
        new(Fronds(), 84, (t, x, y) => t.IsMeadow(x, y, 16) ? .7f * Rise(-150, -8, t.Wood.At(x, y)) : 0),
        new(Mushrooms(), 130, (t, x, y) => t.IsMeadow(x, y, 14) ? .15f + (.5f * Rise(-130, -8, t.Wood.At(x, y))) : 0),
        new(Pages(), 104, (t, x, y) => t.Land.At(x, y) > 60 && !t.OnFace(x, y)
            && t.Creek.At(x, y) < -20 ? .3f + (t.Tone.At(x, y) * .5f) : 0),
    ];

    /// <summary>
    /// A property, so each read builds a new array and nothing depends on the order of static
    /// fields.
    /// </summary>
    private static string[] Rock => ["#4e4a55", "#6a6a70", "#8b8880", "#b9b8a0", "#eae8cc", "#fbf9e4"];
}
