/*
 * Makes an object for an interface at run time whose calls all end in Invoke, which picks the
 * answer by the return type of the method. Readiness is answered first; other answers are made
 * once for each type and kept, so methods of one proxy that return the same type share one object.
 */
using System.Reflection;
using BrindleCove.Framework.Ui.Locks;

namespace BrindleCove.Game.StandIns;

/// <summary>Answers for a service that is being built: it is ready, says no to everything and has nothing.</summary>
public class UnderConstruction : DispatchProxy
{
    private readonly Dictionary<Type, object?> _answers = new() { [typeof(Task)] = Task.CompletedTask, [typeof(string)] = "" };

    public static T Of<T>() where T : class => Create<T, UnderConstruction>();

    protected override object? Invoke(MethodInfo? method, object?[]? arguments)
    {
        if (method!.Name == nameof(IService.IsReady)) return true;
        var type = method.ReturnType;
        if (type == typeof(ServiceState)) return ServiceState.Ready;
        // A list handed out here is the same one next time: whatever a caller adds to it, later
        // callers see. A null answer is kept too.
        if (!_answers.TryGetValue(type, out var answer)) _answers.Add(type, answer = Make(type));
        return answer;
    }

    private static object? Make(Type type)
    {
        if (type == typeof(void)) return null;
        if (type.IsValueType) return Activator.CreateInstance(type);
        if (type == typeof(StringLockBin) || type.Name.StartsWith("LockBin", StringComparison.Ordinal)) return Activator.CreateInstance(type);
        if (!type.IsGenericType) return null;
        // For IReadOnlyList<int> a List<int> fits; for ISet<int> it doesn't, and a HashSet<int> is
        // made. Where neither fits, the answer is null.
        var list = typeof(List<>).MakeGenericType(type.GetGenericArguments()[0]);
        if (type.IsAssignableFrom(list)) return Activator.CreateInstance(list);
        var set = typeof(HashSet<>).MakeGenericType(type.GetGenericArguments()[0]);
        return type.IsAssignableFrom(set) ? Activator.CreateInstance(set) : null;
    }
}
