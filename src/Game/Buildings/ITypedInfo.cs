namespace BrindleCove.Game.Buildings;

/// <summary>A row of content that is found by its type.</summary>
public interface ITypedInfo
{
    string Type { get; }
}

internal static class TypedInfos
{
    /// <summary>In the order in which the types first appear. Of two rows with one type the later one counts.</summary>
    public static Dictionary<string, TInfo> ByType<TInfo>(this IEnumerable<TInfo> infos) where TInfo : ITypedInfo
    {
        var byType = new Dictionary<string, TInfo>(StringComparer.Ordinal);
        foreach (var info in infos) byType[info.Type] = info;
        return byType;
    }
}
