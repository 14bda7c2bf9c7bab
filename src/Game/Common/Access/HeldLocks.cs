/*
 * Searches the live scenes by reflection for locks that are still held. Find starts at each
 * component, inactive ones too, and In goes through its fields, with Unfold choosing which values
 * are worth following. One set of visited objects is shared by the whole search, so cycles end and
 * a lock is reported once.
 */
using System.Collections;
using System.Reflection;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Locks;

namespace BrindleCove.Game.Common.Access;

/// <summary>
/// The locks of the running game that somebody holds, and who: those of each component, and of what it has at most two steps below. If a
/// game doesn't go on, mostly one was forgotten.
/// </summary>
public static class HeldLocks
{
    /// <summary>
    /// DeclaredOnly goes with the walk up the base types in In: each type gives its own fields,
    /// private ones included, and none comes twice.
    /// </summary>
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Enumerate the result once: the search runs lazily, and a second pass would meet a set that
    /// is already full.
    /// </summary>
    public static IEnumerable<string> Find()
    {
        var seen = new HashSet<object>(ReferenceEqualityComparer.Instance);
        return Scenes.All<Component>(inactive: true).SelectMany(component => In(component, component.GetType().Name, depth: 3, seen));
    }

    private static IEnumerable<string> In(object owner, string name, int depth, HashSet<object> seen)
    {
        // Depth is tested first, so an object just out of reach isn't marked as seen and can still
        // be entered by a shorter way.
        if (depth == 0 || !seen.Add(owner)) yield break;
        for (var type = owner.GetType(); type != null && IsOurs(type); type = type.BaseType)
        {
            foreach (var field in type.GetFields(Own))
            {
                foreach (var value in Unfold(field.GetValue(owner)))
                {
                    // A lock whose text is empty has no holder to report and is passed over.
                    if (!IsLock(value))
                    {
                        foreach (var held in In(value, value.GetType().Name, depth - 1, seen)) yield return held;
                    }
                    else if (seen.Add(value) && value.ToString() is { Length: > 0 } holders)
                        yield return $"{name}.{NameOf(field)}: {holders}";
                }
            }
        }
    }

    /// <summary>
    /// Of a table only the values that are locks count; a List is skipped, as its type lies outside
    /// the game's namespaces.
    /// </summary>
    private static IEnumerable<object> Unfold(object? value) => value switch
    {
        IDictionary table => table.Values.OfType<object>().Where(entry => IsLock(entry)),
        null or Component => [], // it is looked at by itself
        _ => IsLock(value) || IsOurs(value.GetType()) ? [value] : [],
    };

    private static bool IsOurs(Type type) => type is { IsClass: true, Namespace: { } space }
        && (space.StartsWith("BrindleCove.Framework", StringComparison.Ordinal)
            || space.StartsWith("BrindleCove.Game", StringComparison.Ordinal));

    private static bool IsLock(object value) => value is LockTracker or KeyCounter || IsLockBin(value.GetType());

    /// <summary>
    /// Climbs the base types, so a class derived from LockBin of any type argument counts too.
    /// </summary>
    private static bool IsLockBin(Type? type) =>
        type != null && ((type.IsGenericType && type.GetGenericTypeDefinition() == typeof(LockBin<>)) || IsLockBin(type.BaseType));

    // "<CloseLockBin>k__BackingField" is a property.
    private static string NameOf(FieldInfo field) => field.Name.TrimStart('<', '_').Split('>')[0];
}
