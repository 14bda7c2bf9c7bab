using BrindleCove.Engine.Animation.Clips;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Animation.Rigs;

/// <summary>One clip of a figure after the other.</summary>
public sealed class ClipTrack : IAnimated
{
    private readonly record struct Entry(string Clip, bool Loops, Action? OnEnd);

    private readonly AnimationRunner _runner = GameLoop.Current.Get<AnimationRunner>();
    private readonly Component _owner;
    private readonly IFigureHost _host;
    private readonly Queue<Entry> _queue = [];
    private Pose? _pose;
    private ClipRun _before;
    private ClipRun _present;
    private Action? _onEnd;
    private float _age;
    private int _startedIn;
    private int _version;
    private bool _isPlaying;
    private bool _isListed;
    private bool _owesPose; // nobody has seen the last one

    internal ClipTrack(Component owner, IFigureHost host) => (_owner, _host) = (owner, host);

    /// <summary>The clip being played, or the one whose last pose stays. None before the first.</summary>
    public Clip? Current => _present.Clip;

    public bool Loops => _present.Loops;

    /// <summary>Seconds in which the pose of the clip before fades out.</summary>
    public float Mix { get; set; }
    public float Speed { get; set; } = 1;

    /// <summary>Plays a clip of the rig at once. A name that the rig doesn't know ends in the next animation step.</summary>
    /// <param name="clip">The name of the clip.</param>
    /// <param name="loop">Whether it repeats.</param>
    /// <param name="onEnd">At its end; when it loops, at the end of each round. Not when another clip takes its place.</param>
    public void Play(string clip, bool loop, Action? onEnd = null)
    {
        _queue.Clear();
        Start(new(clip, loop, onEnd));
    }

    /// <summary>Follows when everything asked for so far has ended; a looping clip ends with its round.</summary>
    public void Queue(string clip, bool loop, Action? onEnd = null)
    {
        if (_isPlaying) _queue.Enqueue(new(clip, loop, onEnd));
        else Start(new(clip, loop, onEnd));
    }

    bool IAnimated.Animate()
    {
        if (!(_isPlaying || _owesPose) || !_owner.IsAlive()) return _isListed = false;
        if (!_owner.Object.ActiveInHierarchy) return true;

        var seconds = Time.Delta * Speed;
        if (_isPlaying && _startedIn != Time.Frame && seconds > 0)
        {
            _age += seconds;
            _present.Advance(seconds);
            PlayOut();
        }

        _owesPose = true;
        if (_owner is not Renderer || _runner.Sees(_host, _owner.Transform.Position)) ShowPose();
        return true;
    }

    private void PlayOut()
    {
        var version = _version;
        do
        {
            while (_present.TakeEvent(out var due))
            {
                _runner.Call(_owner.Object, due);
                if (version != _version) return;
            }

            if (!_present.EndRound()) return;
            if (!_present.Loops) _isPlaying = false;
            _onEnd?.Invoke();
            if (version != _version) return;
            if (_queue.TryDequeue(out var next))
            {
                Start(next);
                return;
            }
        }
        while (_present.Loops);
    }

    private void Start(Entry entry)
    {
        var clip = _host.Figure?.Clips.GetValueOrDefault(entry.Clip);
        if (clip == null) _runner.Warn($"\"{_owner.Object.Name}\" has no clip \"{entry.Clip}\"");
        _before = _present;
        _present = new(clip ?? Clip.None, entry.Loops, 0);
        (_onEnd, _age, _startedIn, _isPlaying) = (entry.OnEnd, 0, Time.Frame, true);
        _version++;
        if (_isListed) return;
        _isListed = true;
        _runner.Add(this);
    }

    private void ShowPose()
    {
        _owesPose = false;
        _pose ??= _host.CreatePose();
        _pose.Reset();
        var weight = Mix > 0 && _before.Clip != null ? Math.Min(1, _age / Mix) : 1;
        if (weight < 1) _pose.Mix(_before.Clip!, _before.Time, 1 - weight);
        _pose.Mix(_present.Clip, _present.Time, weight);
        _pose.Show();
    }
}
