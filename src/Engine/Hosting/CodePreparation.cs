using System.Reflection;
using System.Runtime.CompilerServices;

namespace BrindleCove.Engine.Hosting;

/// <summary>
/// Has the runtime translate methods before they are first called. Otherwise the first call pays for it, and a window with a
/// few hundred new methods makes the game jerk. In a published program most of them are translated already.
/// </summary>
internal static class CodePreparation
{
    private const BindingFlags Own =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    public static void Begin(IReadOnlyList<Assembly> assemblies)
    {
        var thread = new Thread(() => Prepare(assemblies)) { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = "Code preparation" };
        thread.Start();
    }

    private static void Prepare(IReadOnlyList<Assembly> assemblies)
    {
        foreach (var type in assemblies.SelectMany(assembly => assembly.GetTypes()))
        {
            if (type.ContainsGenericParameters || type.IsAssignableTo(typeof(Delegate))) continue;
            foreach (var method in type.GetMethods(Own)) Prepare(method);
            foreach (var constructor in type.GetConstructors(Own)) Prepare(constructor);
        }
    }

    private static void Prepare(MethodBase method)
    {
        if (!method.IsAbstract && !method.ContainsGenericParameters) RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }
}
