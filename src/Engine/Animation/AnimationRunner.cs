using System.Numerics;
using System.Reflection;
using BrindleCove.Engine.Animation.Clips;
using BrindleCove.Engine.Animation.Rigs;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Animation;

/// <summary>Moves on everything that plays clips, in the order in which it came, and calls what clips ask for.</summary>
internal sealed class AnimationRunner : EngineSystem
{
    private const BindingFlags AnyMethod = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private readonly List<IAnimated> _animated = [];
    private readonly Dictionary<(Type, string), MethodInfo?> _methods = [];
    private readonly List<Component> _receivers = [];
    private readonly HashSet<string> _warnings = [];

    /// <summary>Units by which a figure may reach farther in its next pose, with what it holds.</summary>
    private const float Stretch = 1.5f;

    /// <summary>
    /// Pixels per unit of the world, and frames in a second. From farther away, limbs hardly move by a pixel between two frames.
    /// </summary>
    private const float SmallScale = 40;
    private const float LeastFrames = 45;

    /// <summary>Pixels in a frame. Whoever stands about and breathes moves more slowly than that, most of the time.</summary>
    private const float SlowStep = 0.25f;
    private const float SlowestStep = 0.1f;

    /// <summary>So long keeps its pose who moves at the slowest: somebody who begins to wave mustn't seem to hesitate.</summary>
    public const int LongestRest = 4;

    private float _scale; // pixels per unit; 0 if each frame needs all poses
    private int _moving; // figures that take turns in this frame, up to now

    /// <summary>What the camera sees in this frame: from where, turned how, and how far to the sides.</summary>
    private (Vector3 From, Quaternion Turn, Vector2 Reach) _view = (default, Quaternion.Identity, new(float.PositiveInfinity));

    public override IReadOnlyList<FrameStep> Steps => [FrameStep.Animation];

    /// <summary>False: this frame isn't drawn. Touches don't mind how a figure holds its limbs, so it needs no pose.</summary>
    private bool ShowsFigures { get; set; }

    public void Add(IAnimated animated) => _animated.Add(animated);

    public override void Run(FrameStep step)
    {
        LookThrough(Camera.Main);
        _moving = 0;

        // What comes in while others are called waits for the next frame.
        var count = _animated.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var animated = _animated[i];
            if (!AnimateSafely(animated)) continue;
            if (kept < i) _animated[kept] = animated;
            kept++;
        }

        if (kept < count) _animated.RemoveRange(kept, count - kept);
    }

    /// <summary>
    /// What nobody sees needn't be posed; its clocks and events go on. The answer is generous, since an object may be much
    /// larger than its place.
    /// </summary>
    public bool Sees(Vector3 place) => IsWithin(_view.Reach + new Vector2(_view.Reach.Y), place);

    /// <summary>The same for a figure, which knows how far it reaches.</summary>
    public bool Sees(IFigureHost figure, Vector3 place) =>
        ShowsFigures && (figure.Reach is { } reach ? IsWithin(_view.Reach + reach + new Vector2(Stretch), place) : Sees(place));

    /// <summary>
    /// To be asked once in a frame by each player of states whose figure moves and is seen. Small and slow figures keep a pose for some
    /// frames, and take turns with their new ones.
    /// </summary>
    /// <param name="speed">Units that the fastest part of it went in a frame, the last time.</param>
    /// <param name="posedIn">The frame of the pose that it holds.</param>
    public bool IsPoseDue(float speed, int posedIn)
    {
        var rest = RestOf(speed * _scale);
        return rest == 1 || ((_moving++ + Loop.Clocks.Frame) & (rest - 1)) == 0 || posedIn <= Loop.Clocks.Frame - rest;
    }

    /// <summary>Calls the method on every component of the object that has it.</summary>
    public void Call(SceneObject receiver, in ClipEvent clipEvent)
    {
        _receivers.Clear();
        receiver.GetAll(_receivers);
        var isHeard = false;
        foreach (var component in _receivers.ToArray())
        {
            if (FindMethod(component.GetType(), clipEvent.Method) is not { } method) continue;
            isHeard = true;
            method.Invoke(component, BindingFlags.DoNotWrapExceptions, null,
                method.GetParameters().Length == 0 ? null : [clipEvent.Argument ?? ""], null);
        }

        if (!isHeard) Warn($"\"{receiver.Name}\" has no method {clipEvent.Method} for the event of a clip");
    }

    /// <summary>Each text once: most would come back in every frame.</summary>
    public void Warn(string text)
    {
        if (_warnings.Add(text)) App.Log(LogKind.Warning, text);
    }

    /// <summary>Frames for which a figure may keep its pose: a power of two, so that turns are even.</summary>
    private int RestOf(float pixels)
    {
        if (_scale <= 0) return 1;
        if (pixels < SlowestStep) return LongestRest;
        return pixels < SlowStep || _scale < SmallScale ? 2 : 1;
    }

    private bool IsWithin(Vector2 reach, Vector3 place)
    {
        var away = Vector3.Transform(place - _view.From, _view.Turn);
        return MathF.Abs(away.X) < reach.X && MathF.Abs(away.Y) < reach.Y;
    }

    private void LookThrough(Camera? camera)
    {
        (_view.Reach, _scale) = (new(float.PositiveInfinity), 0);
        ShowsFigures = Loop.IsDrawing || camera == null;
        if (camera?.PixelSize is not { Y: > 0 } size) return;
        if (Loop.Clocks.UnscaledDelta * LeastFrames < 1) _scale = size.Y / (2 * camera.OrthographicSize);
        _view = (camera.Transform.Position, Quaternion.Conjugate(camera.Transform.Rotation), camera.ViewSize / 2);
    }

    private static bool AnimateSafely(IAnimated animated)
    {
        try
        {
            return animated.Animate();
        }
        catch (Exception error)
        {
            App.Log(error, $"the animation of {animated}");
            return true;
        }
    }

    private MethodInfo? FindMethod(Type type, string name)
    {
        if (_methods.TryGetValue((type, name), out var known)) return known;
        var method = type.GetMethod(name, AnyMethod, []) ?? type.GetMethod(name, AnyMethod, [typeof(string)]);
        _methods.Add((type, name), method);
        return method;
    }
}
