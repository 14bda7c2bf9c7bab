using System.Reflection;
using BrindleCove.Framework.Core.Lifecycle;

namespace BrindleCove.Game.Tests.Map;

/// <summary>Stands in for a service that a test has no questions about: it is ready, and says yes to everything.</summary>
public class Neighbour : DispatchProxy
{
    public static T Of<T>() where T : class => Create<T, Neighbour>();

    protected override object? Invoke(MethodInfo? method, object?[]? arguments)
    {
        var answer = method!.ReturnType;
        if (answer == typeof(bool)) return true;
        if (answer == typeof(ServiceState)) return ServiceState.Ready;
        return answer.IsValueType && answer != typeof(void) ? Activator.CreateInstance(answer) : null;
    }
}
