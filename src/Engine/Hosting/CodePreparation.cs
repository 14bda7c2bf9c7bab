using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.Wiring;
using SkiaSharp;

namespace BrindleCove.Engine.Hosting;

/// <summary>
/// Has the runtime translate methods before they are first called. Otherwise the first call pays for it, and a window with a
/// few hundred new methods makes the game jerk. In a published program most of them are translated already.
/// </summary>
internal sealed class CodePreparation
{
    private const BindingFlags Own =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private const int MostThreads = 3;

    // What is called by way of interfaces and base classes. Collections have dozens more, for each kind of value, that nobody calls.
    private static readonly HashSet<string> Usual =
    [
        "GetEnumerator", "MoveNext", "get_Current", "Dispose", "get_Count", "get_Item", "TryGetValue", "ContainsKey", "ToArray", "ToList",
        "get_MoveNextAction",
    ];

    private static readonly Assembly Drawing = typeof(SKCanvas).Assembly;

    private readonly IReadOnlyList<Assembly> _assemblies;
    private readonly ConcurrentDictionary<(Module Module, int Token, string Values), bool> _generics;
    private readonly Queue<MethodBase> _callers = [];

    private CodePreparation(IReadOnlyList<Assembly> assemblies, ConcurrentDictionary<(Module, int, string), bool> generics) =>
        (_assemblies, _generics) = (assemblies, generics);

    /// <param name="isNeededFirst">Asked of each class that lies in no other; those within it go along.</param>
    public static void Begin(Predicate<Type> isNeededFirst, IReadOnlyList<Assembly> assemblies) => Start(() =>
    {
        var types = new ConcurrentQueue<Type>(assemblies.SelectMany(assembly => assembly.GetTypes())
            .OrderBy(type => !isNeededFirst(Outermost(type))));
        var generics = new ConcurrentDictionary<(Module, int, string), bool>();
        var threads = Math.Clamp((Environment.ProcessorCount / 2) - 1, 1, MostThreads); // the game starts at the same time
        for (var i = 1; i < threads; i++) Start(() => new CodePreparation(assemblies, generics).Prepare(types));
        new CodePreparation(assemblies, generics).Prepare(types);
    });

    private static void Start(ThreadStart work) =>
        new Thread(work) { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = "Code preparation" }.Start();

    private static Type Outermost(Type type) => type.DeclaringType is { } outer ? Outermost(outer) : type;

    private void Prepare(ConcurrentQueue<Type> types)
    {
        // The runtime translates its search anew for each processor: once for short texts, once for longer ones, and once for long ones.
        foreach (var length in (int[])[8, 16, 32]) _ = Path.GetFileName(new string('a', length));
        while (types.TryDequeue(out var type)) Try(type, PrepareClass);
        while (_callers.TryDequeue(out var caller)) Try(caller, PrepareCalled);
    }

    private static void Try<T>(T what, Action<T> prepare)
    {
        try
        {
            prepare(what);
        }
        catch (Exception)
        {
            // A published program has lost what is never called, some of the runtime never works on this system, and nobody waits for any
            // of it.
        }
    }

    private void PrepareClass(Type type)
    {
        if (type.ContainsGenericParameters || type.IsAssignableTo(typeof(Delegate))) return;
        if (!type.IsAbstract) GetToKnow(type);
        foreach (var method in type.GetMethods(Own)) Prepare(method);
        for (var above = type.BaseType; above is { IsGenericType: true }; above = above.BaseType) PrepareInherited(above);
        foreach (var constructor in type.GetConstructors(Own)) Prepare(constructor);
    }

    /// <summary>What the first object of a class would be looked through for.</summary>
    private static void GetToKnow(Type type)
    {
        var isComponent = type.IsAssignableTo(typeof(Component));
        if (isComponent) ComponentKind.Of(type);
        if (isComponent || Array.Exists(type.GetFields(Own), field => field.IsDefined(typeof(InjectAttribute)))) InjectionPlan.Of(type);
    }

    private void Prepare(MethodBase method)
    {
        if (method.IsAbstract || method.ContainsGenericParameters) return;
        if (method.IsVirtual) _ = method.MethodHandle.GetFunctionPointer(); // without an address, the runtime puts these off all the same
        RuntimeHelpers.PrepareMethod(method.MethodHandle);
        _callers.Enqueue(method);
    }

    private void PrepareCalled(MethodBase caller)
    {
        foreach (var called in GenericCalls.In(caller, Drawing))
        {
            if (GenericCalls.IsGeneric(called)) PrepareGeneric(called);
            else if (_generics.TryAdd((called.Module, called.MetadataToken, ""), true)) Prepare(called);
        }
    }

    /// <summary>Nobody names them where they are called.</summary>
    private void PrepareInherited(Type above)
    {
        foreach (var method in above.GetMethods(Own))
        {
            if (method.IsVirtual) PrepareGeneric(method);
        }
    }

    /// <summary>Whoever makes an object of a generic class calls it by its interfaces, too, or as what it derives from.</summary>
    private void PrepareMade(Type made)
    {
        for (var type = made; type is { IsGenericType: true }; type = type.BaseType)
        {
            var isOurs = _assemblies.Contains(type.Assembly);
            foreach (var method in type.GetMethods(Own))
            {
                if (method.IsVirtual && (isOurs || Usual.Contains(method.Name[(method.Name.LastIndexOf('.') + 1)..])))
                    PrepareGeneric(method);
            }
        }
    }

    /// <summary>
    /// For each kind of value there is a translation, and one for all classes together: of what isn't ours, that is there already.
    /// </summary>
    private void PrepareGeneric(MethodBase method)
    {
        Type[] arguments = [.. method.DeclaringType!.GenericTypeArguments, .. method.IsGenericMethod ? method.GetGenericArguments() : []];
        if (method.IsAbstract || method.ContainsGenericParameters) return;
        if (method.DeclaringType == typeof(Activator)) PrepareMadeByName(arguments[0]);
        if (!Array.Exists(arguments, type => type.IsValueType) && !_assemblies.Contains(method.Module.Assembly)) return;
        var values = string.Join(' ', arguments.Select(ValuesIn));
        if (!_generics.TryAdd((method.Module, method.MetadataToken, values), true)) return;
        if (method.IsVirtual) _ = method.MethodHandle.GetFunctionPointer();
        RuntimeHelpers.PrepareMethod(method.MethodHandle, [.. arguments.Select(type => type.TypeHandle)]);
        _callers.Enqueue(method);
        if (method is ConstructorInfo { IsStatic: false }) PrepareMade(method.DeclaringType);
        if (method is { Name: "get_Default", DeclaringType.Name: "EqualityComparer`1" })
            PrepareInherited(method.Invoke(null, null)!.GetType());
    }

    /// <summary>Tells translations apart.</summary>
    private static string ValuesIn(Type type)
    {
        if (type.IsValueType) return type.TypeHandle.Value.ToString(CultureInfo.InvariantCulture);
        if (!type.IsGenericType || !Array.Exists(type.GenericTypeArguments, argument => argument.IsValueType)) return "";
        return $"{type.Name}<{string.Join(' ', type.GenericTypeArguments.Select(ValuesIn))}>";
    }

    /// <summary>By <c>new T()</c>.</summary>
    private void PrepareMadeByName(Type type)
    {
        if (type.IsGenericType && type.GetConstructor(Type.EmptyTypes) is { } constructor) PrepareGeneric(constructor);
    }
}
