using System.Text.Json;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Game.Shop.Offers.Chain;

/// <summary>The colours in which an event paints its gangway. What it gives no colour looks as it was drawn.</summary>
public sealed class ChainOfferTheme
{
    /// <summary>The card that can be taken, those behind it, and the light on the first one.</summary>
    public const string OpenCard = "primary_frame";
    public const string LockedCard = "secondary_frame";
    public const string Light = "primary_flare";

    public static IReadOnlyList<string> Names { get; } = [OpenCard, LockedCard, Light];

    private readonly Dictionary<string, string?> _themeProperties = [];

    /// <param name="properties">JSON: for each of these names a colour such as "#ffd412".</param>
    public ChainOfferTheme(string? properties)
    {
        if (string.IsNullOrEmpty(properties)) return;
        try
        {
            _themeProperties = JsonSupport.LoadFromString<Dictionary<string, string?>>(properties);
        }
        catch (JsonException e)
        {
            LogManager.sendLogErrorEvent($"No theme: {properties}", LogPriority.HIGH, nameof(ChainOfferTheme), ".ctor", e.GetExtra());
        }
    }

    public Color GetThemePropertiesColor(string key, Color usual) => Color.ReadHex(GetAssetValue(key)) ?? usual;
    private string? GetAssetValue(string assetKey) => _themeProperties.GetValueOrDefault(assetKey);
}
