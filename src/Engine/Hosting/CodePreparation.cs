using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.Wiring;

namespace BrindleCove.Engine.Hosting;

/// <summary>
/// Has the runtime translate methods before they are first called. Otherwise the first call pays for it, and a window with a
/// few hundred new methods makes the game jerk. In a published program most of them are translated already.
/// </summary>
internal sealed class CodePreparation(IReadOnlyList<Assembly> assemblies)
{
    private const BindingFlags Own =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private const int MostThreads = 3;

    private readonly Stack<MethodBase> _callers = [];
    private readonly HashSet<(Module Module, int Token, string Values)> _generics = [];

    /// <param name="isNeededFirst">Asked of each class that lies in no other; those within it go along.</param>
    public static void Begin(Predicate<Type> isNeededFirst, IReadOnlyList<Assembly> assemblies) => Start(() =>
    {
        var types = new ConcurrentQueue<Type>(assemblies.SelectMany(assembly => assembly.GetTypes()).OrderBy(type => !isNeededFirst(Outermost(type))));
        var threads = Math.Clamp((Environment.ProcessorCount / 2) - 1, 1, MostThreads); // the game starts at the same time
        for (var i = 1; i < threads; i++) Start(() => new CodePreparation(assemblies).Prepare(types));
        new CodePreparation(assemblies).Prepare(types);
    });

    private static void Start(ThreadStart work) =>
        new Thread(work) { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = "Code preparation" }.Start();

    private static Type Outermost(Type type) => type.DeclaringType is { } outer ? Outermost(outer) : type;

    private void Prepare(ConcurrentQueue<Type> types)
    {
        while (types.TryDequeue(out var type))
        {
            if (type.ContainsGenericParameters || type.IsAssignableTo(typeof(Delegate))) continue;
            if (type.IsAssignableTo(typeof(Component)) && !type.IsAbstract) GetToKnow(type);
            foreach (var method in type.GetMethods(Own)) Prepare(method);
            for (var above = type.BaseType; above is { IsGenericType: true }; above = above.BaseType) PrepareInherited(above);
            foreach (var constructor in type.GetConstructors(Own)) Prepare(constructor);
        }

        while (_callers.TryPop(out var caller)) PrepareCalled(caller);
    }

    /// <summary>What the first object of a class would be looked through for.</summary>
    private static void GetToKnow(Type component)
    {
        ComponentKind.Of(component);
        InjectionPlan.Of(component);
    }

    private void Prepare(MethodBase method)
    {
        if (method.IsAbstract || method.ContainsGenericParameters) return;
        if (method.IsVirtual) _ = method.MethodHandle.GetFunctionPointer(); // without an address, the runtime puts these off all the same
        RuntimeHelpers.PrepareMethod(method.MethodHandle);
        _callers.Push(method);
    }

    private void PrepareCalled(MethodBase caller)
    {
        try
        {
            foreach (var called in GenericCalls.In(caller)) PrepareGeneric(called);
        }
        catch (Exception error) when (error is TypeLoadException or MissingMemberException or IOException)
        {
            // A published program has lost what is never called.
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

    /// <summary>For each kind of value there is a translation, and one for all classes together: of what isn't ours, that is there already.</summary>
    private void PrepareGeneric(MethodBase method)
    {
        Type[] arguments = [.. method.DeclaringType!.GenericTypeArguments, .. method.IsGenericMethod ? method.GetGenericArguments() : []];
        if (method.IsAbstract || method.ContainsGenericParameters) return;
        if (!Array.Exists(arguments, type => type.IsValueType) && !assemblies.Contains(method.Module.Assembly)) return;
        var values = string.Join(' ', arguments.Select(type => type.IsValueType ? type.TypeHandle.Value : 0));
        if (!_generics.Add((method.Module, method.MetadataToken, values))) return;
        RuntimeHelpers.PrepareMethod(method.MethodHandle, [.. arguments.Select(type => type.TypeHandle)]);
        _callers.Push(method);
    }
}
