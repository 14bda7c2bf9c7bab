/*
 * Describes the smoke, debris and flash of an explosion and offers them as emitter templates in
 * All, which the dynamite's listener goes through at the bang. The effects build on one another:
 * Smoke is a changed copy of Debris, and Flash one of Smoke, so a value altered in one reaches
 * those after it unless they set their own.
 */
using BrindleCove.Game.Map.Clearing;

namespace BrindleCove.Game.PowerUps.Blast;

/// <summary>What flies about when dynamite goes off.</summary>
public static class BlastEffects
{
    /// <summary>Greyer than sand, or whoever stands in it on a beach seems to have lost their head.</summary>
    private static readonly Color Powder = Color.FromHex("#cbc5de");

    private static readonly ParticleEffect Debris = new()
    {
        Duration = 0.2f,
        Bursts = [new(0, 40)],
        Area = new(-1.5f, 0, 3, 1),
        Life = new(0.8f, 1.5f),
        Direction = new(20, 160),
        Speed = new(4, 9),
        Force = new(0, -9),
        Drag = 0.3f,
        Size = new(0.8f, 1.5f),
        Turn = new(0, 360),
        Spin = new(-400, 400),
    };

    /// <summary>
    /// Keeps the Duration and Turn of Debris. The last puffs start at 0.15 s and live up to 1.7 s,
    /// so they are gone by 1.85 s.
    /// </summary>
    private static readonly ParticleEffect Smoke = Debris with
    {
        Bursts = [new(0, 34), new(0.15f, 16)],
        Area = new(-2.5f, -1, 5, 2),
        Life = new(0.9f, 1.7f),
        Direction = new(-10, 190),
        Speed = new(1, 4),
        Force = new(0, 0.7f),
        Drag = 1.2f,
        Size = new(2, 4.2f),
        Spin = new(-40, 40),
        FirstColor = Powder,
        LastColor = Powder.WithAlpha(0),
    };

    private static readonly ParticleEffect Flash = Smoke with
    {
        Bursts = [new(0, 18)],
        Life = new(0.25f, 0.5f),
        Speed = new(3, 8),
        Size = new(1.5f, 3),
        FirstColor = Color.White,
        LastColor = Color.White.WithAlpha(0),
    };

    /// <summary>
    /// Must stay below the effects: static initialisers run from top to bottom, and this one reads
    /// all three.
    /// </summary>
    public static IReadOnlyList<Template<ParticleEmitter>> All { get; } =
    [
        ClearingEffects.New("BlastSmoke", Smoke, "particle-dust-puff"),
        ClearingEffects.New("BlastDebris", Debris, "particle-stone-chip", "particle-wood-chip", "particle-leaf"),
        ClearingEffects.New("BlastFlash", Flash, "particle-star", "particle-sparkle"),
    ];
}
