using System.Collections;
using BrindleCove.Support;

namespace BrindleCove.Tests.Engine;

/// <summary>A running engine, and a story that the parts of a test write down in the order in which they happen.</summary>
public sealed class Stage : IDisposable
{
    private readonly List<string> _story = [];

    public Stage(Action? setUp = null)
    {
        Game = TestLoop.Start(setUp: setUp);
        Game.Frames(1);
    }

    public TestLoop Game { get; }
    public string Story => string.Join(", ", _story);

    public void Note(string text) => _story.Add(text);

    /// <summary>With the number of the frame, counted from the first one after the start.</summary>
    public void NoteFrame(string text) => _story.Add($"{text} {Time.Frame - 1}");

    /// <summary>An object whose component notes its callbacks under the object's name.</summary>
    public Probe Add(string name, Transform? parent = null, Action<Probe>? inOnCreate = null) =>
        new Template<Probe>(name, b =>
        {
            var probe = b.New<Probe>(name);
            (probe.Stage, probe.InOnCreate) = (this, inOnCreate);
            return probe;
        }).Create(parent);

    /// <summary>Waits, then notes the frame.</summary>
    public IEnumerator After(string text, params object?[] waits)
    {
        foreach (var wait in waits) yield return wait;
        NoteFrame(text);
    }

    public void Dispose() => Game.Dispose();
}

/// <summary>Tells the stage what happens to it.</summary>
public sealed class Probe : Component
{
    public Stage Stage { get; set; } = null!; // set by the template
    public Action<Probe>? InOnCreate { get; set; }
    public Action? InOnEnable { get; set; }
    public Action? InOnStart { get; set; }
    public Action? InOnUpdate { get; set; }
    public Action? InOnDisable { get; set; }
    public Action? InOnDestroy { get; set; }

    protected override void OnCreate()
    {
        Note("create");
        InOnCreate?.Invoke(this);
    }

    protected override void OnEnable()
    {
        Note("enable");
        InOnEnable?.Invoke();
    }

    protected override void OnStart()
    {
        Note("start");
        InOnStart?.Invoke();
    }

    protected override void OnUpdate() => InOnUpdate?.Invoke();

    protected override void OnDisable()
    {
        Note("disable");
        InOnDisable?.Invoke();
    }

    protected override void OnDestroy()
    {
        Note("destroy");
        InOnDestroy?.Invoke();
    }

    private void Note(string what) => Stage.Note($"{Object.Name} {what}");
}
