namespace BrindleCove.Game.Common.Hints;

/// <summary>
/// Asked in passing, and answered by a second click: not one that comes before anybody has read it, nor one so late that they have
/// forgotten what they were asked.
/// </summary>
public sealed class ClickQuestion
{
    /// <summary>So long the question should stand there.</summary>
    public const float SecondsToAnswer = 10;

    private const double SecondsToRead = 0.5;

    private double _askedAt = double.NegativeInfinity;

    /// <summary>The player still knows what it was.</summary>
    public bool IsOpen => Time.UnscaledNow < _askedAt + SecondsToAnswer;

    /// <summary>A click now says yes.</summary>
    public bool IsRead => IsOpen && Time.UnscaledNow >= _askedAt + SecondsToRead;

    /// <summary>Who is asked once more needn't read it anew.</summary>
    public void Ask()
    {
        if (!IsOpen) _askedAt = Time.UnscaledNow;
    }

    public void Forget() => _askedAt = double.NegativeInfinity;
}
