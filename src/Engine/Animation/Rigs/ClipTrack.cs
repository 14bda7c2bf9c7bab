using BrindleCove.Engine.Animation.Clips;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Animation.Rigs;

/// <summary>Plays the clips of a figure, one at a time.</summary>
public sealed class ClipTrack : IAnimated
{
    private readonly AnimationRunner _runner = GameLoop.Current.Get<AnimationRunner>();
    private readonly Component _owner;
    private readonly IFigureHost _host;
    private Pose? _pose;
    private ClipRun _present;
    private Action? _onEnd;
    private int _startedIn;
    private int _version;
    private bool _isPlaying;
    private bool _isListed;
    private bool _owesPose; // nobody has seen the last one

    internal ClipTrack(Component owner, IFigureHost host) => (_owner, _host) = (owner, host);

    /// <summary>The clip being played, or the one whose last pose stays. None before the first.</summary>
    public Clip? Current => _present.Clip;

    public bool Loops => _present.Loops;

    /// <summary>At 0 the figure stands still.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Plays a clip of the rig at once. A name that the rig doesn't know ends in the next frame.</summary>
    /// <param name="clip">The name of the clip.</param>
    /// <param name="loop">Whether it repeats.</param>
    /// <param name="onEnd">At its end; when it loops, at the end of each round. Not when another clip takes its place.</param>
    public void Play(string clip, bool loop, Action? onEnd = null)
    {
        var known = _host.Figure?.Clips.GetValueOrDefault(clip);
        if (known == null) _runner.Warn($"\"{_owner.Object.Name}\" has no clip \"{clip}\"");
        _present = new(known ?? Clip.None, loop, 0);
        (_onEnd, _startedIn, _isPlaying, _owesPose) = (onEnd, Time.Frame, true, true);
        _version++;
        if (_isListed) return;
        _isListed = true;
        _runner.Add(this);
    }

    /// <summary>An error while it plays must tell which figure it was.</summary>
    public override string ToString() => _owner.ToString();

    bool IAnimated.Animate()
    {
        if (!(_isPlaying || _owesPose) || !_owner.IsAlive()) return _isListed = false;
        if (!_owner.Object.ActiveInHierarchy) return true;

        var seconds = Time.Delta * Speed;
        if (_isPlaying && _startedIn != Time.Frame && seconds > 0)
        {
            _present.Advance(seconds);
            PlayOut();
            _owesPose = true;
        }

        if (_owesPose && (_owner is not Renderer || _runner.Sees(_host, _owner.Transform.Position))) ShowPose();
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
                if (IsInterrupted(version)) return;
            }

            if (!_present.EndRound()) return;
            if (!_present.Loops) _isPlaying = false;
            _onEnd?.Invoke();
            if (IsInterrupted(version)) return;
        }
        while (_present.Loops);
    }

    private bool IsInterrupted(int version) => version != _version || !_owner.IsAlive();

    private void ShowPose()
    {
        _owesPose = false;
        _pose ??= _host.CreatePose();
        _pose.Reset();
        _pose.Mix(_present.Clip, _present.Time, 1);
        _pose.Show();
    }
}
