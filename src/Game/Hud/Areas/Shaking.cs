namespace BrindleCove.Game.Hud.Areas;

internal static class Shaking
{
    private static readonly Vector3 Strength = new(14, 0, 0);

    /// <summary>"No", says the counter: there isn't enough of it.</summary>
    public static void ShakeHead(this RectTransform counter) => counter.Shake(0.5f, Strength, vibrato: 22, randomness: 0);
}
