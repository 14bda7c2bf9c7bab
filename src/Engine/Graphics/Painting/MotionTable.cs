namespace BrindleCove.Engine.Graphics.Painting;

/// <summary>
/// Where every motion is at this moment. Things that stand apart are at different points of the same turn, so one small table
/// serves them all.
/// </summary>
internal sealed class MotionTable
{
    public const int Points = 64;
    private static readonly int Kinds = Enum.GetValues<Motion>().Length;

    /// <summary>Nearly upright pictures must stand quite upright. See <see cref="PaintedQuad.Set"/>.</summary>
    private const float LeastShift = 0.01f;

    /// <summary>So many moments of each turn are worked out once for all.</summary>
    private const int Moments = 1024;
    private const int MomentsPerPoint = Moments / Points;
    private const uint Opaque = 256;
    private static readonly State Still = new(0, 1, Opaque);

    /// <summary>The share of a turn in which eyes are closed.</summary>
    private const float Blink = 0.035f;

    /// <summary>The share of a turn in which what is tossed lies still.</summary>
    private const float Landed = 0.3f;

    /// <summary>
    /// Of each kind and each moment between two points: the whole turn in steps of a point, twice, so that it can begin anywhere.
    /// </summary>
    private static readonly State[] Turns = WorkOut();

    private static readonly bool[] GoingBothWays = IsEver(static state => state.Shift < 0);
    private static readonly bool[] Fading = IsEver(static state => state.Opacity < Opaque);

    private readonly State[] _states = [.. Enumerable.Repeat(Still, Kinds * Points)];
    private double? _seconds;

    public ReadOnlySpan<State> States => _states;

    /// <param name="Shift">The share of the way; of a wheel, the sine of its angle.</param>
    /// <param name="Share">Of a wheel, the cosine; of what is tossed, how much of its height.</param>
    /// <param name="Opacity">How much of the picture is to be seen, in 256 parts.</param>
    public readonly record struct State(float Shift, float Share, uint Opacity);

    public static int PlaceOf(Motion motion, int point) => ((int)motion * Points) + (point & (Points - 1));

    /// <summary>
    /// It also goes against its way. What doesn't begins at its place: smoke never sinks, and would be drawn in vain far above the view.
    /// </summary>
    public static bool GoesBothWays(int place) => GoingBothWays[place / Points];

    /// <inheritdoc cref="PaintedQuad.Fades"/>
    public static bool Fades(Motion motion) => Fading[(int)motion];

    public void Set(double seconds)
    {
        if (_seconds == seconds) return;
        _seconds = seconds;
        for (var kind = 1; kind < Kinds; kind++)
        {
            var turn = seconds / SecondsOf((Motion)kind);
            var now = (int)((turn - Math.Floor(turn)) * Moments);
            var (point, between) = Math.DivRem(now, MomentsPerPoint);
            Turns.AsSpan((((kind * MomentsPerPoint) + between) * 2 * Points) + point, Points).CopyTo(_states.AsSpan(kind * Points));
        }
    }

    private static State[] WorkOut()
    {
        var turns = new State[Kinds * Moments * 2];
        Array.Fill(turns, Still, 0, 2 * Moments);
        for (var i = 2 * Moments; i < turns.Length; i++)
        {
            var (row, point) = Math.DivRem(i, 2 * Points);
            var (kind, between) = Math.DivRem(row, MomentsPerPoint);
            var state = At((Motion)kind, ((point % Points * MomentsPerPoint) + between) / (float)Moments);
            var opacity = (Motion)kind is Motion.Wheel or Motion.Toss ? Opaque : (uint)MathF.Round(state.Share * Opaque);
            turns[i] = new(MathF.Abs(state.Shift) < LeastShift ? 0 : state.Shift, state.Share, opacity);
        }

        return turns;
    }

    /// <summary>Of each kind, whether it is so at any moment of its turn.</summary>
    private static bool[] IsEver(Func<State, bool> so) =>
        [.. Enumerable.Range(0, Kinds).Select(kind => Turns.Skip(kind * 2 * Moments).Take(2 * Moments).Any(so))];

    private static double SecondsOf(Motion motion) => motion switch
    {
        Motion.Wind => 4,
        Motion.Afloat => 3.6,
        Motion.Breath => 7,
        Motion.Fire or Motion.Glow => 2.2,
        Motion.Smoke => 4.5,
        Motion.Surf => 5.5,
        Motion.Swell => 6.5,
        Motion.Wheel => 12,
        Motion.Drift => 110,
        Motion.Swim => 26,
        Motion.Toss => 2.8,
        Motion.Rise => 8,
        Motion.Wander => 120,
        Motion.Blink => 4.4,
        _ => 1.3,
    };

    /// <param name="turn">From 0 to 1, then it begins anew.</param>
    private static (float Shift, float Share) At(Motion motion, float turn) => motion switch
    {
        Motion.Fire => (Flicker(turn), 1),
        Motion.Glow => (Flicker(turn), 0.82f + (0.18f * Flicker(turn))),
        Motion.Smoke => (turn, MathF.Min(turn * 5, 1) * (1 - turn)),
        Motion.Surf =>
            (Soft(MathF.Min(turn / 0.6f, 1)) - (0.3f * Soft(MathF.Max(turn - 0.6f, 0) / 0.4f)),
            MathF.Min(turn * 3.5f, 1) * Soft(MathF.Min((1 - turn) * 2.2f, 1))),
        Motion.Swell or Motion.Drift or Motion.Swim => ((2 * turn) - 1, Soft(1 - MathF.Abs((2 * turn) - 1))),
        Motion.Wheel => (Wave(turn), Wave(turn + 0.25f)),
        Motion.Drip => (turn * turn, MathF.Min(turn * 5, 1) * Soft(MathF.Min((1 - turn) * 4, 1))),
        Motion.Toss => Tossed(MathF.Max(turn - Landed, 0) / (1 - Landed)),
        Motion.Blink => (0, turn < Blink ? 1 : 0),
        Motion.Rise => (turn, MathF.Min(turn * 6, 1) * Soft(MathF.Min((1 - turn) * 2.5f, 1))),
        _ => (Wave(turn), 1),
    };

    private static (float Shift, float Share) Tossed(float flight) => (4 * flight * (1 - flight), MathF.Cos(flight * MathF.Tau));
    private static float Wave(float turn) => MathF.Sin(turn * MathF.Tau);
    private static float Flicker(float turn) => (0.5f * Wave(turn * 3)) + (0.3f * Wave((turn * 5) + 0.2f)) + (0.2f * Wave(turn * 11));
    private static float Soft(float share) => share * share * (3 - (2 * share));
}
