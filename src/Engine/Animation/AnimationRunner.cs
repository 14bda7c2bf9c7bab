using System.Numerics;
using System.Reflection;
using BrindleCove.Engine.Animation.Clips;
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
    private Camera? _camera;

    public override IReadOnlyList<FrameStep> Steps => [FrameStep.Animation];

    public void Add(IAnimated animated) => _animated.Add(animated);

    public override void Run(FrameStep step)
    {
        _camera = Camera.Main;

        // What comes in while others are called waits for the next frame.
        var count = _animated.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
            if (AnimateSafely(_animated[i])) _animated[kept++] = _animated[i];
        _animated.RemoveRange(kept, count - kept);
    }

    /// <summary>
    /// What nobody sees needn't be posed; its clocks and events go on. The answer is generous, since an object may be much
    /// larger than its place.
    /// </summary>
    public bool Sees(Vector3 place)
    {
        if (!_camera.IsAlive() || _camera.PixelSize is not { Y: > 0 } size) return true;
        var (point, margin) = (_camera.WorldToScreen(place), size.Y / 2);
        return point.X > -margin && point.Y > -margin && point.X < size.X + margin && point.Y < size.Y + margin;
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
            method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, method.GetParameters().Length == 0 ? null : [clipEvent.Argument ?? ""], null);
        }

        if (!isHeard) Warn($"\"{receiver.Name}\" has no method {clipEvent.Method} for the event of a clip");
    }

    /// <summary>Each text once: most would come back in every frame.</summary>
    public void Warn(string text)
    {
        if (_warnings.Add(text)) App.Log(LogKind.Warning, text);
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
