using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Items;

/// <summary>
/// How something looks and what it is called, if a feature keeps the pictures and names itself. The feature binds one for
/// each kind of thing, and <see cref="InventoryInfoProvider"/> asks it.
/// </summary>
public interface IExchangeLook
{
    /// <summary>An <see cref="ExchangeType"/>.</summary>
    int Type { get; }

    /// <summary>None: every kind of the type.</summary>
    int? SubType => null;

    /// <summary>The name of its picture, empty if it has none now.</summary>
    string GetSpriteName(int subType) => "";

    /// <summary>False: draw the picture that bears the name among the common ones.</summary>
    bool TrySetIcon(Image image, ExchangeData exchange) => false;

    /// <summary>None: as things of its type are usually called.</summary>
    string? GetNameTranslationKey(int subType) => null;
    string? GetDescriptionTranslationKey(int subType) => null;
}
