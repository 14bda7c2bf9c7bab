using System.Reflection;

namespace BrindleCove.Game.Tests.Map;

/// <summary>Stands in for a service that a test has no questions about: it is ready, says yes to everything and has nothing.</summary>
public class Neighbour : DispatchProxy
{
    private readonly Dictionary<Type, object?> _answers = new()
    {
        [typeof(void)] = null,
        [typeof(bool)] = true,
        [typeof(ServiceState)] = ServiceState.Ready,
        [typeof(Task)] = Task.CompletedTask,
        [typeof(string)] = "",
    };

    private readonly Dictionary<string, Func<object?[], object?>> _own = [];

    /// <param name="own">What it does know, by the name of the method.</param>
    public static T Of<T>(params (string Method, Func<object?[], object?> Answer)[]? own) where T : class
    {
        var neighbour = Create<T, Neighbour>();
        foreach (var (method, answer) in own ?? []) ((Neighbour)(object)neighbour)._own.Add(method, answer);
        return neighbour;
    }

    protected override object? Invoke(MethodInfo? method, object?[]? arguments)
    {
        if (_own.TryGetValue(method!.Name, out var own)) return own(arguments ?? []);
        var type = method.ReturnType;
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
