/*
 * Describes rain and snow as particle effects and offers a template for each, from which
 * NaturalElementsManager creates its emitters. Both go through New, which differs only in name,
 * effect and picture, and gives them the same drawing order.
 */
using BrindleCove.Game.Map.Clearing;

namespace BrindleCove.Game.Map.Ambience;

/// <summary>What falls from the sky. It falls wherever the camera looks.</summary>
public static class WeatherEffects
{
    /// <summary>The light of the sky lies over it, as over the island. So it is drawn before that light.</summary>
    private const int UnderLight = -120;

    /// <summary>
    /// At 260 a second and at most 1 second of life, about 260 drops are alive, below the cap of
    /// 320. A higher rate or longer life needs a higher cap.
    /// </summary>
    private static readonly ParticleEffect Raindrops = new()
    {
        FillsView = true,
        Loops = true,
        Rate = 260,
        Most = 320,
        Life = new(0.7f, 1),
        Direction = new(262, 264),
        Speed = new(11, 15),
        Size = new(0.5f, 0.9f),
        Turn = new(-8, -6),
        FirstColor = Color.White.WithAlpha(0.55f),
        LastColor = Color.White.WithAlpha(0.35f),
    };

    /// <summary>
    /// Here 11 a second times 8 seconds makes 88, just under the cap of 90. Flakes fade in and out,
    /// so none pops up or vanishes in plain view.
    /// </summary>
    private static readonly ParticleEffect Snowflakes = new()
    {
        FillsView = true,
        Loops = true,
        Rate = 11,
        Most = 90,
        Life = new(5, 8),
        Direction = new(250, 290),
        Speed = new(0.7f, 1.5f),
        Size = new(0.5f, 1.15f),
        Turn = new(0, 360),
        Spin = new(-40, 40),
        AlphaOverLife = new(new Keyframe(0, 0), new Keyframe(0.15f, 0.9f), new Keyframe(0.8f, 0.9f), new Keyframe(1, 0)),
    };

    /// <summary>
    /// Must stay below the two effects: static initializers run from top to bottom, and further up
    /// New would be given null.
    /// </summary>
    public static Template<ParticleEmitter> Rain { get; } = New("Rain", Raindrops, "particle-raindrop");
    public static Template<ParticleEmitter> Snow { get; } = New("Snow", Snowflakes, "particle-snowflake");

    private static Template<ParticleEmitter> New(string name, ParticleEffect effect, string picture) =>
        new(name, b =>
        {
            var emitter = ClearingEffects.AddTo(b, null, effect, picture);
            emitter.Order = UnderLight;
            return emitter;
        });
}
