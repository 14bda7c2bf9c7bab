using System.Globalization;
using BrindleCove.Framework.Content.Configuration;

namespace BrindleCove.Game.Economy.Gems;

/// <summary>Some of a thing for gems, in one of the small shops.</summary>
/// <param name="Value">How many there are.</param>
/// <param name="Price">Before any discount.</param>
public readonly record struct GemPack(int Value, int Price)
{
    /// <param name="settings">Say both.</param>
    /// <param name="packs">How their names begin, such as "MergeShopPopup.Pack".</param>
    /// <param name="order">Which pack, from 1.</param>
    /// <param name="usualValue">Where no setting stands.</param>
    /// <param name="usualPrice">Likewise.</param>
    public static GemPack Read(ConfigurationManager settings, string packs, int order, int usualValue = 50, int usualPrice = 10)
    {
        var pack = string.Create(CultureInfo.InvariantCulture, $"{packs}{order}");
        return new(settings.GetIntConfiguration(pack + ".Value", usualValue), settings.GetIntConfiguration(pack + ".Price", usualPrice));
    }
}
