namespace BrindleCove.Framework.Core.Texts;

public static class VelEnumExtensions
{
    /// <summary>Called by the class's name: every enumeration has a method of its own with this name.</summary>
    public static bool HasFlag<T>(T enumValue, T flag) where T : struct, Enum =>
        (Convert.ToInt64(enumValue) & Convert.ToInt64(flag)) == Convert.ToInt64(flag);

    /// <summary>None for a value that isn't a declared member, combinations of flags included.</summary>
    public static string? GetEnumName<T>(this T value) where T : struct, Enum => Enum.GetName(value);
}
