namespace BrindleCove.Engine.Graphics;

/// <summary>How a picture moves by itself wherever it stands in the world. Atlases name the motion of their sprites.</summary>
public enum Motion : byte
{
    None,

    /// <summary>The upper edge leans, the foot stays.</summary>
    Wind,

    /// <summary>Rocks on the water.</summary>
    Afloat,

    /// <summary>Swells and shrinks slowly, as a cloud.</summary>
    Breath,

    /// <summary>Flares up and ducks.</summary>
    Fire,

    /// <summary>Light that a flame throws.</summary>
    Glow,

    /// <summary>Rises, spreads and vanishes, again and again.</summary>
    Smoke,

    /// <summary>Runs towards its own upper side and ebbs away.</summary>
    Surf,

    /// <summary>Drifts aside, seen only for a while.</summary>
    Swell,

    /// <summary>Turns about its middle, to the left.</summary>
    Wheel,

    /// <summary>Falls and vanishes, again and again.</summary>
    Drip,

    /// <summary>Comes, passes slowly to its own right and goes, as the shadow of a cloud.</summary>
    Drift,

    /// <summary>The same over several times its own width, as a fish.</summary>
    Swim,

    /// <summary>Leaps up, turns over in the air and falls back, again and again, as a pancake.</summary>
    Toss,

    /// <summary>Rises to several times its own height and vanishes, as a lantern that is let go.</summary>
    Rise,

    /// <summary>Drifts to and fro within minutes and is always seen, as light on a bank of fog.</summary>
    Wander,

    /// <summary>Seen only for a moment now and then, as eyelids.</summary>
    Blink,
}
