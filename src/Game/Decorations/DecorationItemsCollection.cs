/*
 * Keeps the rows of the decoration table and answers lookups by type and by category.
 * OnAfterDeserialize builds both dictionaries from the list, so until it has run the lookups find
 * nothing, and rows added afterwards aren't found.
 */
using System.Globalization;
using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.Decorations;

/// <summary>All types of decorations.</summary>
[ContentTable("DecorationItems")]
public sealed class DecorationItemsCollection : ISerializationHooks
{
    public List<DecorationItemInfo> DecorationItems = [];

    private Dictionary<int, DecorationItemInfo> _decorationItemInfoByType = [];
    private Dictionary<DecorationItemCategory, List<DecorationItemInfo>> _decorationItemInfosByCategory = [];

    /// <exception cref="ArgumentException">Two have the same type.</exception>
    public void OnAfterDeserialize()
    {
        _decorationItemInfoByType = DecorationItems.ToDictionary(info => info.Type);
        _decorationItemInfosByCategory = DecorationItems.GroupBy(info => info.DecorationItemCategory)
            .ToDictionary(group => group.Key, group => group.ToList());
    }

    /// <summary>
    /// An unknown type is logged as an error and gives null, so callers have to test the result.
    /// </summary>
    public DecorationItemInfo? GetDecorationItemInfoByType(int type)
    {
        if (_decorationItemInfoByType.TryGetValue(type, out var info)) return info;
        LogManager.sendLogErrorEvent(
            string.Create(CultureInfo.InvariantCulture,
                $"Decoration Info by type {type} could not be found in _decorationItemInfoByType dictionary!"),
            LogPriority.HIGH, nameof(DecorationItemsCollection), nameof(GetDecorationItemInfoByType));
        return null;
    }

    /// <summary>
    /// Null, not an empty list, for a category without rows; unlike the lookup by type it logs
    /// nothing.
    /// </summary>
    public IReadOnlyList<DecorationItemInfo>? GetDecorationItemInfosByCategory(DecorationItemCategory category) =>
        _decorationItemInfosByCategory.GetValueOrDefault(category);
}
