using BrindleCove.Engine.Animation.Clips;
using BrindleCove.Engine.Animation.Rigs;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.UI;
using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Animation.States;

/// <summary>
/// Plays the states of a graph on its object and what is below it. What is asked for takes effect in the animation step
/// of the frame, or in <see cref="Advance"/>. After it was switched off it starts over at the first state.
/// </summary>
public sealed class StatePlayer : Component, IAnimated
{
    private readonly AnimationRunner _runner = GameLoop.Current.Get<AnimationRunner>();
    private readonly StateTrack _track;
    private readonly Dictionary<string, float> _parameters = [];
    private readonly HashSet<string> _triggers = [];
    private readonly Dictionary<string, Clip> _replacements = [];
    private readonly List<Action<AnimationEnd>> _disappointed = [];
    private Pose? _pose;
    private IFigureHost? _figure; // known with the pose at the latest
    private bool _isListed;
    private bool _owesPose;
    private int _posedIn;
    private int _poseTook = 1; // frames from the pose before
    private bool _rests; // nothing can change until somebody asks for something
    private StateGraph _graph = new();

    public StatePlayer() => _track = new(this);

    public StateGraph Graph
    {
        get => _graph;
        set => (_graph, _rests) = (value, false);
    }

    public bool IgnoresTimeScale { get; set; }
    public float Speed { get; set; } = 1;

    /// <summary>Where clips find the pictures that they show.</summary>
    public SpriteAtlas? Pictures { get; set; }

    internal int Frame => Time.Frame;
    internal bool IsOn { get; private set; }

    /// <summary>Grows with all that may open a passage.</summary>
    internal int News { get; private set; }

    public event Action<StateInfo>? Entered;

    /// <summary>
    /// Once for each state: when its clip ends, or when another takes its place before. Not if the object is switched off meanwhile.
    /// </summary>
    public event Action<StateInfo>? Left;

    /// <summary>Kept while the object is inactive, and played when it wakes.</summary>
    /// <param name="state">A state of the graph.</param>
    /// <param name="from">The share of the clip to start at. Without it, a state that is already playing goes on.</param>
    public void Play(string state, float? from = null)
    {
        _track.Ask(state, from, null);
        _rests = false;
    }

    /// <summary>Moves on by hand. With 0, what was asked for is entered inside the call.</summary>
    public void Advance(float seconds)
    {
        if (!IsOn) return;
        _rests = false;
        EnterNext();
        if (seconds > 0) _track.Advance(seconds * Speed, byHand: true);
        if (IsOn) ShowPose();
        else GiveUp();
    }

    /// <summary>Plays it from its start and answers exactly once. Only a scene that is unloaded gives no answer.</summary>
    public void PlayOnce(string state, Action<AnimationEnd> ended)
    {
        if (IsOn)
        {
            _track.Ask(state, 0, ended);
            _rests = false;
            return;
        }

        Play(state, from: 0);
        _disappointed.Add(ended);
        List();
    }

    public StateInfo Current() => _track.Info;

    public void Set(string parameter, bool value) => Set(parameter, value ? 1f : 0);
    public void Set(string parameter, int value) => Set(parameter, (float)value);
    public void Set(string parameter, float value)
    {
        if (_parameters.TryGetValue(parameter, out var before) && before == value) return;
        _parameters[parameter] = value;
        TellNews();
    }

    /// <summary>Counts until a passage uses it up.</summary>
    public void Trigger(string parameter)
    {
        _triggers.Add(parameter);
        TellNews();
    }

    /// <summary>From its next start on, this player plays another clip in that state.</summary>
    public void ReplaceClip(string state, Clip clip) => _replacements[state] = clip;

    bool IAnimated.Animate()
    {
        if (_rests) return true;
        if (_disappointed.Count > 0 && !Object.Scene.IsEnding) Disappoint(AnimationEnd.Disabled);
        if (!IsOn) return _isListed = _disappointed.Count > 0 && !Object.Scene.IsEnding; // who was told may have asked again

        var seconds = (IgnoresTimeScale ? Time.UnscaledDelta : Time.Delta) * Speed;
        if (seconds > 0) _track.Advance(seconds, byHand: false);
        EnterNext();
        if (!IsOn) return _isListed = GiveUp();
        var moves = _track.IsMoving();
        _owesPose |= moves;
        if (_owesPose && IsPoseNeeded()) ShowPose();
        _rests = !moves && !_owesPose && _track.IsAtRest;
        return true;
    }

    internal Clip? ClipOf(string name, State? state) => _replacements.GetValueOrDefault(name) ?? state?.Clip;
    internal float StartOf(State? state) => state?.StartsAt is { } parameter ? _parameters.GetValueOrDefault(parameter) : 0;
    internal void Call(in ClipEvent due) => _runner.Call(Object, due);
    internal void TellEntered(StateInfo info) => Tell(Entered, info);
    internal void TellLeft(StateInfo info) => Tell(Left, info);
    internal void WarnOfMissing(string state) => _runner.Warn($"\"{Object.Name}\" has no state \"{state}\" to play, or no clip for it");

    /// <summary>An error of whoever hears it keeps no state from its turn, and nobody else from their answer.</summary>
    internal void Tell<T>(Action<T>? heard, T news)
    {
        if (heard == null) return;
        Guard.Run((Player: this, heard, news), static told => told.heard(told.news),
            static told => $"what a state of {told.Player} has led to");
    }

    /// <summary>Where the first open passage leads. It uses up the trigger that opened it.</summary>
    internal string? FindOpen(IReadOnlyList<Passage> passages)
    {
        for (var i = 0; i < passages.Count; i++)
        {
            var passage = passages[i];
            if (_triggers.Remove(passage.Parameter) || _parameters.GetValueOrDefault(passage.Parameter) == 1) return passage.Next;
        }

        return null;
    }

    protected override void OnEnable()
    {
        (IsOn, _rests) = (true, false);
        List();
    }

    protected override void OnDisable()
    {
        (IsOn, _rests) = (false, false);
        GiveUp();
        _track.Forget();
    }

    protected override void OnDestroy()
    {
        if (Object.Scene.IsEnding) _disappointed.Clear();
        else Disappoint(AnimationEnd.Destroyed);
    }

    /// <summary>Whoever hears of an end may switch the object off. Then it enters nothing before it wakes.</summary>
    private void EnterNext()
    {
        if (IsOn) _track.EnterAsked();
        if (IsOn) _track.EnterFirst(Graph.First);
    }

    /// <summary>
    /// Whoever waits for an end will be told why it doesn't come. Somebody who heard of the last one may have switched the object off, just
    /// as the next state began. Answers whether anybody waits.
    /// </summary>
    private bool GiveUp()
    {
        _track.GiveUp(_disappointed);
        return _disappointed.Count > 0;
    }

    /// <summary>
    /// Touches find an object where its clip has placed it, so other objects than figures need one even if nothing is drawn.
    /// </summary>
    private bool IsPoseNeeded()
    {
        if (Transform is RectTransform) return true;
        if (_pose == null) _figure ??= Object.Get<IFigureHost>(); // whoever stands far away may never get a pose
        if (_figure == null) return _runner.Sees(Transform.Position);
        return _runner.Sees(_figure, Transform.Position) && (_pose == null || _runner.IsPoseDue(_figure.Step / _poseTook, _posedIn));
    }

    private void TellNews()
    {
        News++;
        _rests = false;
    }

    private void List()
    {
        if (_isListed) return;
        _isListed = true;
        _runner.Add(this);
    }

    private void Disappoint(AnimationEnd end)
    {
        var waiting = _disappointed.ToArray();
        _disappointed.Clear();
        foreach (var ended in waiting) Tell(ended, end);
    }

    private void ShowPose()
    {
        (_owesPose, _poseTook, _posedIn) = (false, Math.Clamp(Frame - _posedIn, 1, AnimationRunner.LongestRest), Frame);
        if (_pose == null)
        {
            _figure = Object.Get<IFigureHost>();
            _pose = _figure?.CreatePose() ?? Pose.Of(Transform, Pictures);
        }

        _pose.Reset();
        _track.Mix(_pose);
        _pose.Show();
    }
}
