namespace BrindleCove.Engine.Animation;

/// <summary>One clip after the other.</summary>
public sealed class ClipTrack
{
    internal ClipTrack() { }

    /// <summary>The clip being played, if any.</summary>
    public Clip? Current => throw new NotImplementedException();

    /// <summary>Seconds in which the pose of the clip before fades out.</summary>
    public float Mix { get; set; }
    public float Speed { get; set; } = 1;

    /// <summary>Plays a clip of the rig at once. A name that the rig doesn't know ends in the next animation step.</summary>
    /// <param name="clip">The name of the clip.</param>
    /// <param name="loop">Whether it repeats.</param>
    /// <param name="onEnd">At its end; when it loops, at the end of each round. Not when another clip takes its place.</param>
    public void Play(string clip, bool loop, Action? onEnd = null) => throw new NotImplementedException();

    /// <summary>Follows when everything asked for so far has ended; a looping clip ends with its round.</summary>
    public void Queue(string clip, bool loop, Action? onEnd = null) => throw new NotImplementedException();
    public void Stop() => throw new NotImplementedException();
}
