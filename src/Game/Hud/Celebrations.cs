/*
 * Builds confetti emitters and sun rays under a given parent. The shower is the plain confetti
 * with stronger values, placed by looking for rays that already exist, so build the rays first.
 * The rays then turn by themselves each frame.
 */
namespace BrindleCove.Game.Hud;

/// <summary>What makes a success feel like one.</summary>
public static class Celebrations
{
    /// <summary>
    /// Pictures confetti-1 to confetti-8 must exist; a new one needs a higher count.
    /// </summary>
    private const int Kinds = 8;

    private static readonly ParticleEffect ConfettiBurst = new()
    {
        Duration = 0.2f,
        Bursts = [new(0, 26)],
        Area = new(-60, -20, 120, 40),
        Life = new(1, 1.7f),
        Direction = new(20, 160),
        Speed = new(260, 620),
        Force = new(0, -700),
        Drag = 0.8f,
        Size = new(0.6f, 1),
        Turn = new(0, 360),
        Spin = new(-400, 400),
    };

    /// <summary>Flies when it is told to.</summary>
    public static ParticleEmitter Confetti(this Builder b, Component parent)
    {
        var confetti = b.New<RectTransform>("Confetti", parent.Transform).Sized(10, 10).Object.Add<ParticleEmitter>();
        confetti.Effect = ConfettiBurst with { Sprites = [.. Enumerable.Range(1, Kinds).Select(i => Pictures.Ui($"confetti-{i}"))] };
        return confetti;
    }

    /// <summary>A shower over half the screen.</summary>
    public static ParticleEmitter ConfettiShower(this Builder b, Component parent)
    {
        var confetti = b.Confetti(parent);
        // Sprites, area, direction and whatever else isn't named here stay as in the small burst.
        confetti.Effect = confetti.Effect with
        {
            Bursts = [new(0, 46), new(0.25f, 26)],
            Duration = 0.5f,
            Life = new(1.6f, 3),
            Speed = new(420, 1150),
            Force = new(0, -620),
        };
        // Just after the rays, so at 3 if they are at 2; without rays first among its siblings,
        // behind the others.
        confetti.Transform.SiblingIndex = parent.Object.GetBelow<Sunburst>() is { } rays ? rays.Transform.SiblingIndex + 1 : 0;
        return confetti;
    }

    /// <summary>Rays behind something great. They turn slowly.</summary>
    public static Sunburst Sunburst(this Builder b, Component parent, float size)
    {
        var canvas = b.New<Canvas>("Sunburst", parent.Transform).Sized(size, size);
        b.Picture(canvas, Pictures.Ui("sunburst"), size).At(Align.MiddleCenter);
        return canvas.Object.Add<Sunburst>();
    }
}

public sealed class Sunburst : Component
{
    private const float DegreesPerSecond = 7;

    /// <summary>
    /// Taken from the clock, not added up, so frame rate doesn't matter: after 60 seconds 420 % 360
    /// gives 60 degrees.
    /// </summary>
    protected override void OnUpdate() => Transform.LocalEulerAngles = new(0, 0, (float)(Time.UnscaledNow * DegreesPerSecond % 360));
}
