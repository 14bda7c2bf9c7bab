namespace BrindleCove.Game.Hud.Areas;

internal static class Shaking
{
    private static readonly Vector3 Strength = new(14, 0, 0);

    /// <summary>"No", says the counter: there isn't enough of it. Again and again it starts from its own place.</summary>
    public static void ShakeHead(this RectTransform counter)
    {
        Tween.Kill(counter, complete: true);
        counter.Shake(0.5f, Strength, vibrato: 22, randomness: 0);
    }
}
