using System.Reflection;

namespace BrindleCove.Framework.Core.Reflection;

public static class PropertyBackingFieldSearcher
{
    /// <summary>The hidden field behind an automatic property of the type or of one it derives from; none if there is none.</summary>
    public static FieldInfo? Search(Type type, string propertyName)
    {
        for (var step = type; step != null; step = step.BaseType)
        {
            var field = step.GetFields(BindingFlags.Instance | BindingFlags.NonPublic).FirstOrDefault(field =>
                field.Name.Contains(propertyName, StringComparison.Ordinal)
                    && field.Name.EndsWith("__BackingField", StringComparison.Ordinal));
            if (field != null) return field;
        }
        return null;
    }
}
