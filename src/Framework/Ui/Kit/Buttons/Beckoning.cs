namespace BrindleCove.Framework.Ui.Kit.Buttons;

/// <summary>A button swells once: this is the one to press now.</summary>
public static class Beckoning
{
    private const float Seconds = 0.8f;

    /// <param name="button">Its size is the usual one.</param>
    /// <param name="after">So many seconds later.</param>
    public static void Beckon(this Button button, float after = 0)
    {
        var transform = button.Transform;
        Tween.Kill(transform);
        transform.LocalScale = Vector3.One;
        transform.Punch(new(0.16f, 0.16f, 0), Seconds, 4).After(after).On(transform);
    }
}
