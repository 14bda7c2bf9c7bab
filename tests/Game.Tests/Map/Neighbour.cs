using System.Reflection;
using BrindleCove.Framework.Core.Lifecycle;

namespace BrindleCove.Game.Tests.Map;

/// <summary>Stands in for a service that a test has no questions about: it is ready, says yes to everything and has nothing.</summary>
public class Neighbour : DispatchProxy
{
    private readonly Dictionary<Type, object?> _answers = new()
    {
        [typeof(void)] = null, [typeof(bool)] = true, [typeof(ServiceState)] = ServiceState.Ready, [typeof(Task)] = Task.CompletedTask, [typeof(string)] = "",
    };

    public static T Of<T>() where T : class => Create<T, Neighbour>();

    protected override object? Invoke(MethodInfo? method, object?[]? arguments)
    {
        var type = method!.ReturnType;
        if (!_answers.TryGetValue(type, out var answer)) _answers.Add(type, answer = Make(type));
        return answer;
    }

    private static object? Make(Type type) => type switch
    {
        { IsInterface: true, IsGenericType: true } => Array.CreateInstance(type.GetGenericArguments()[0], 0),
        { IsValueType: true } => Activator.CreateInstance(type),
        _ => type.GetConstructor([]) == null ? null : Activator.CreateInstance(type),
    };
}
