namespace BrindleCove.Framework.Ui.Animations;

/// <summary>For what is asked in each frame whether it should be seen, and may turn back halfway.</summary>
public static class Fading
{
    /// <summary>The share after one more frame.</summary>
    /// <param name="share">How much of it is seen now, or hidden, from 0 to 1.</param>
    /// <param name="wanted">0 or 1.</param>
    /// <param name="step">What this frame can change.</param>
    public static float Toward(this float share, float wanted, float step) => Math.Clamp(wanted, share - step, share + step);
}
