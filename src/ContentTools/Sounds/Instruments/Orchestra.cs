/*
 * Turns an instrument's name and a tone into samples of a chosen loudness. Play looks the name up
 * in a table of functions, lets the one it finds render the tone, and scales the result in place.
 * Checked turns an unknown name into a readable error before it gets that far. Which names are
 * pitched or come from all around is kept in lists beside the table, so a new entry may belong
 * there too.
 */
using BrindleCove.ContentTools.Sounds.Signal;

namespace BrindleCove.ContentTools.Sounds.Instruments;

/// <summary>Every instrument and material by the name that the text sources use.</summary>
public static class Orchestra
{
    /// <summary>
    /// Names match exactly, case included. The functions may return any level, because Play
    /// rescales it.
    /// </summary>
    private static readonly Dictionary<string, Func<Tone, float[]>> Players = new()
    {
        ["ukulele"] = tone => Strings.Pluck(tone, Strings.Ukulele),
        ["guitar"] = tone => Strings.Pluck(tone, Strings.Guitar),
        ["harp"] = tone => Strings.Pluck(tone, Strings.Harp),
        ["bass"] = tone => Strings.Pluck(tone, Strings.UprightBass),
        ["marimba"] = tone => Struck.Strike(tone, Struck.Marimba),
        ["kalimba"] = tone => Struck.Strike(tone, Struck.Kalimba),
        ["glockenspiel"] = tone => Struck.Strike(tone, Struck.Glockenspiel),
        ["piano"] = tone => Struck.Strike(tone, Struck.Piano),
        ["wood"] = tone => Struck.Strike(tone, Struck.Wood),
        ["stone"] = tone => Struck.Strike(tone, Struck.Stone),
        ["coin"] = tone => Struck.Strike(tone, Struck.Coin),
        ["drum"] = tone => Struck.Strike(tone, Struck.HandDrum),
        ["flute"] = tone => Winds.Blow(tone, Winds.Flute),
        ["clarinet"] = tone => Winds.Blow(tone, Winds.Clarinet),
        ["whistle"] = tone => Winds.Blow(tone, Winds.Whistle),
        ["accordion"] = Winds.Accordion,
        ["fiddles"] = Fiddles.Bow,
        ["brush"] = Noises.Brush,
        ["shaker"] = Noises.Shaker,
        ["tambourine"] = Noises.Tambourine,
        ["wind"] = tone => Noises.Sweep(tone, 1.4),
        ["cloth"] = Noises.Cloth,
        ["leaves"] = tone => Noises.Crackle(tone, 900, 0.8),
        ["gravel"] = tone => Noises.Crackle(tone, 130, 1.6),
        ["water"] = Noises.Water,
        ["hen"] = tone => Animals.Call(tone, Animals.Hen),
        ["goat"] = tone => Animals.Call(tone, Animals.Goat),
    };

    private static readonly string[] AllAround = ["leaves", "gravel", "water", "wind", "cloth"];
    /// <summary>
    /// Must stay below AllAround: static fields are set in the order they are written, and this one
    /// copies that list. A name missing here counts as pitched, even one that no instrument has.
    /// </summary>
    private static readonly string[] Unpitched = [.. AllAround, "drum", "brush", "shaker", "tambourine", "wood", "stone"];

    /// <summary>Many small things at once, which don't come from a single point.</summary>
    public static bool IsAllAround(string name) => AllAround.Contains(name);

    /// <summary>It can sound sour beside another one.</summary>
    public static bool IsPitched(string name) => !Unpitched.Contains(name);

    public static bool Has(string name) => Players.ContainsKey(name);

    /// <returns>The same name.</returns>
    /// <exception cref="FormatException">There is no such instrument.</exception>
    public static string Checked(string name) =>
        Has(name) ? name : throw new FormatException($"No instrument \"{name}\"; there are {string.Join(", ", Players.Keys)}");

    /// <summary>Plays one tone, scaled so that its highest peak equals the force.</summary>
    public static float[] Play(string name, Tone tone)
    {
        // An unknown name throws KeyNotFoundException here. The force may already shape the timbre
        // in this call, as it does for struck and plucked sounds, so it sets more than the final
        // level.
        var sound = Players[name](tone);
        var peak = Stereo.PeakOf(sound);
        // Silence has no peak to scale by: dividing by 0 would give an infinite gain and turn the
        // zeros into NaN.
        if (peak <= 0)
        {
            return sound;
        }

        // A peak of 2.5 and a force of 0.5 give a gain of 0.2.
        var gain = (float)(tone.Force / peak);
        for (var i = 0; i < sound.Length; i++)
        {
            sound[i] *= gain;
        }

        return sound;
    }
}
