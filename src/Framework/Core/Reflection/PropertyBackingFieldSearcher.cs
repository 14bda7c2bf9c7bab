using System.Reflection;

namespace BrindleCove.Framework.Core.Reflection;

public static class PropertyBackingFieldSearcher
{
    /// <summary>The hidden field behind an automatic property of the type or of one it derives from; none if there is none.</summary>
    public static FieldInfo? Search(Type type, string propertyName)
    {
        var name = $"<{propertyName}>k__BackingField";
        for (var step = type; step != null; step = step.BaseType)
            if (step.GetField(name, BindingFlags.Instance | BindingFlags.NonPublic) is { } field) return field;
        return null;
    }
}
