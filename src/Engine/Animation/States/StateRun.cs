using BrindleCove.Engine.Animation.Clips;

namespace BrindleCove.Engine.Animation.States;

/// <summary>The playing of one state.</summary>
internal sealed class StateRun
{
    public ClipRun Clip = new(Clips.Clip.None, false, 0);

    /// <summary>"" before anything was entered.</summary>
    public string Name { get; private set; } = "";

    /// <summary>None: the graph doesn't know the name.</summary>
    public State? State { get; private set; }
    public float Speed => State?.Speed ?? 1;
    public bool IsMissing => Clip.Clip == Clips.Clip.None;

    /// <summary>Its end has been told.</summary>
    public bool HasLeft { get; set; }

    /// <summary>The frame in which it was entered: its clock starts with the next one.</summary>
    public int EnteredIn { get; private set; }

    /// <summary>Seconds since it was entered.</summary>
    public float Age { get; set; }

    /// <summary>Who waits for its end.</summary>
    public Action<AnimationEnd>? Ended { get; set; }

    public void Start(string name, State? state, Clips.Clip? clip, float from, int frame)
    {
        (Name, State, HasLeft, EnteredIn, Age) = (name, state, false, frame, 0);
        Clip = new(clip ?? Clips.Clip.None, clip?.Loops ?? false, from);
    }

    public StateInfo Info(float playerSpeed)
    {
        var speed = Speed * playerSpeed;
        return new(Name, Clip.Clip.Name, Clip.NormalizedTime, speed > 0 ? Clip.Clip.Length / speed : 0, Clip.Loops);
    }
}
