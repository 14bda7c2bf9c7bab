using System.Reflection;
using BrindleCove.Game.Expeditions;
using BrindleCove.MergeGame.Board;
using BrindleCove.Tools.Cheats;

namespace BrindleCove.Game.Tests.Start;

/// <summary>
/// Two classes that inject each other can only be understood and changed together. Where one is a part of the other, what both need goes
/// into a class of its own, as in <see cref="ExpeditionLog"/>. Lists don't count: who asks all of a kind knows none of them.
/// </summary>
public sealed class InjectionRuleTests
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Those that need each other all the same, and why.</summary>
    private static readonly Dictionary<string, string> Reasons = new()
    {
        ["CascadeManager, MergeEventManager"] = "The table lives by its cascade, which begins when the table can hear it",
        ["MainCloudManager, MainNavGroupController"] = "Fog opens where one can walk, and nobody walks where fog is kept",
        ["MainNavGroupController, MapDesignerCloudManager"] = "The same",
        ["MainExpeditionManager, MainSailManager"] = "The ship decides how far one gets, by how far one has got",
        ["MainExpeditionManager, MapEventManager"] = "A player who was on an event's island when it ended wakes up at home",
        ["MainMapPlacementDataManager, MapClearDataManager"] =
            "A map is read without what was cleared, and clearing asks what else stands there",
    };

    [Fact]
    public void Two_classes_inject_each_other_only_for_a_reason()
    {
        Assembly[] code = [typeof(Manager).Assembly, typeof(TileMap).Assembly, typeof(ExpeditionLog).Assembly, typeof(BaseCheat).Assembly];
        var needs = code.SelectMany(assembly => assembly.GetTypes())
            .Where(type => type is { IsClass: true, IsAbstract: false } && InjectedInto(type).Any())
            .ToDictionary(type => type, type => InjectedInto(type).ToHashSet());
        var givers = needs.Values.SelectMany(each => each).Distinct()
            .ToDictionary(need => need, need => needs.Keys.Where(need.IsAssignableFrom).ToList());
        var pairs =
            from one in needs.Keys
            from other in needs[one].SelectMany(need => givers[need]).Distinct()
            where string.CompareOrdinal(one.Name, other.Name) < 0 && needs[other].Any(need => givers[need].Contains(one))
            select $"{one.Name}, {other.Name}";
        Assert.Equal(InLines(Reasons.Keys), InLines(pairs));
    }

    private static IEnumerable<Type> InjectedInto(Type type)
    {
        for (var level = type; level != null; level = level.BaseType)
        {
            foreach (var field in level.GetFields(Own).Where(IsInjected)) yield return field.FieldType;
            foreach (var property in level.GetProperties(Own).Where(IsInjected)) yield return property.PropertyType;
        }
    }

    private static bool IsInjected(MemberInfo member) => member.IsDefined(typeof(InjectAttribute));

    private static string InLines(IEnumerable<string> pairs) => string.Join('\n', pairs.Order(StringComparer.Ordinal));
}
