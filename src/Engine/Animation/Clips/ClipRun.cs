namespace BrindleCove.Engine.Animation.Clips;

/// <summary>The playing of one clip: where it stands, and which of its events are still to come.</summary>
internal struct ClipRun
{
    private int _nextEvent;

    /// <param name="clip">The clip to play.</param>
    /// <param name="loops">Whether it starts again at its end.</param>
    /// <param name="share">Where it starts; 0.5 is its middle.</param>
    public ClipRun(Clip clip, bool loops, float share)
    {
        (Clip, Loops, Time) = (clip, loops && clip.Length > 0, share * clip.Length);
        while (_nextEvent < clip.Events.Count && clip.Events[_nextEvent].Time < Time) _nextEvent++;
    }

    public Clip Clip { get; }
    public bool Loops { get; }

    /// <summary>Seconds since the start of this round.</summary>
    public float Time { get; private set; }

    /// <summary>Rounds that have ended.</summary>
    public int Rounds { get; private set; }
    public readonly bool HasEnded => !Loops && Rounds > 0;

    /// <summary>Runs on above 1 where the clip loops.</summary>
    public readonly float NormalizedTime => HasEnded || Clip.Length <= 0 ? 1 : Rounds + (Time / Clip.Length);

    public void Advance(float seconds)
    {
        if (!HasEnded) Time += seconds;
    }

    /// <summary>Takes the next event that is due. Call it until there is none: each may change everything.</summary>
    public bool TakeEvent(out ClipEvent due)
    {
        due = default;
        if (HasEnded || _nextEvent >= Clip.Events.Count || Clip.Events[_nextEvent].Time > Time) return false;
        due = Clip.Events[_nextEvent++];
        return true;
    }

    /// <summary>Answers whether a round has just ended. Its events must have been taken.</summary>
    public bool EndRound()
    {
        if (HasEnded || Time < Clip.Length) return false;
        Rounds++;
        _nextEvent = 0;
        Time = Loops ? Time - Clip.Length : Clip.Length;
        return true;
    }
}
