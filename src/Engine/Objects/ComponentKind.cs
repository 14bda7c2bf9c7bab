using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.ExceptionServices;
using BrindleCove.Engine.UI;
using BrindleCove.Engine.Wiring;

namespace BrindleCove.Engine.Objects;

/// <summary>What is known of a class of components: how to make one, and which callbacks it has. Others are never called.</summary>
internal sealed class ComponentKind
{
    private const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly ConcurrentDictionary<Type, ComponentKind> Known = new();

    private readonly Type _type;
    private readonly bool _canBeMade;

    private ComponentKind(Type type)
    {
        _type = type;
        _canBeMade = type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && type.GetConstructor(Members, []) != null;
        Updates = Has("OnUpdate");
        LateUpdates = Has("OnLateUpdate");
        HearsOfApp = Has("OnApplicationPause") || Has("OnApplicationFocus") || Has("OnApplicationQuit");
        HearsOfMoves = Has("OnMoved");
        NeedsRect = type.IsDefined(typeof(NeedsRectAttribute), inherit: true);
    }

    public bool Updates { get; }
    public bool LateUpdates { get; }
    public bool HearsOfApp { get; }
    public bool HearsOfMoves { get; }

    /// <summary>Its object gets a rectangle if it has none.</summary>
    public bool NeedsRect { get; }

    /// <summary>What it wants to be given. Looked up when the first one is to be filled.</summary>
    public InjectionPlan Plan => field ??= InjectionPlan.Of(_type);

    public static ComponentKind Of(Type type) => Known.GetOrAdd(type, static t => new(t));

    public Component Make()
    {
        if (!_canBeMade)
            throw new InvalidOperationException(
                $"{_type} can't be added: a component is a concrete class with a constructor without parameters");
        try
        {
            // An invoker would have code of its own translated for each class, in the frame that needs it.
            return (Component)Activator.CreateInstance(_type, nonPublic: true)!;
        }
        catch (TargetInvocationException error) when (error.InnerException != null)
        {
            ExceptionDispatchInfo.Throw(error.InnerException);
            throw;
        }
    }

    private bool Has(string callback)
    {
        for (var type = _type; type != null && type != typeof(Component); type = type.BaseType)
        {
            if (type.GetMethod(callback, Members | BindingFlags.DeclaredOnly)?.GetBaseDefinition().DeclaringType == typeof(Component))
                return true;
        }

        return false;
    }
}
