namespace BrindleCove.Tools.Bot;

/// <summary>
/// Whether and how the machine player plays. Only the <see cref="AutoPlayManager"/> changes it; the other parts look here, and tell the
/// manager by a signal what they have met.
/// </summary>
public sealed class AutoPlayState
{
    /// <summary>
    /// For long tests: it plays every kind of task with its own hands, at home, too, and gives itself nothing. The bar leaves it off.
    /// </summary>
    public bool PlaysByHand { get; set; }

    /// <summary>Also while it pauses.</summary>
    public bool IsPlaying { get; set; }
    public bool IsPaused { get; set; }
}
