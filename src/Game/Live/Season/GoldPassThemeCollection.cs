using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.Live.Season;

/// <summary>How seasons look.</summary>
[ContentTable("GoldPassThemes")]
public sealed class GoldPassThemeCollection : ISerializationHooks
{
    private readonly Dictionary<int, GoldPassThemeData> _goldPassThemeDict = [];

    public List<GoldPassThemeData> GoldPassThemes = [];

    /// <summary>The first one stands in for one that is missing.</summary>
    public GoldPassThemeData? GetCurrentTheme(int id) => _goldPassThemeDict.GetValueOrDefault(id) ?? GoldPassThemes.FirstOrDefault();

    public void OnAfterDeserialize()
    {
        _goldPassThemeDict.Clear();
        foreach (var theme in GoldPassThemes) _goldPassThemeDict.Add(theme.Id, theme);
    }
}

/// <summary>What is empty keeps the usual look.</summary>
public sealed class GoldPassThemeData
{
    public int Id;

    /// <summary>Over the window of the season; those that it leads to have their own.</summary>
    public RibbonColor Ribbon;
    public GoldPassPopupThemeInfo GoldPassPopupThemeInfo = new();
    public GoldPassOfferPopupThemeInfo GoldPassOfferPopupThemeInfo = new();
    public GoldPassFinishPopupThemeInfo GoldPassFinishPopupThemeInfo = new();
}

/// <summary>The key of the title, and names of pictures.</summary>
public sealed class GoldPassPopupThemeInfo
{
    public string TitleTranslationKey = "";
    public string Background = "";
    public string PassCard = "";
    public string TokenIcon = "";
}

/// <inheritdoc cref="GoldPassPopupThemeInfo"/>
public sealed class GoldPassOfferPopupThemeInfo
{
    public string TitleTranslationKey = "";
    public string Character = "";
}

/// <inheritdoc cref="GoldPassPopupThemeInfo"/>
public sealed class GoldPassFinishPopupThemeInfo
{
    /// <summary>The name of the season: the title says that it is over.</summary>
    public string TitleTranslationKey = "";
    public string Character = "";
}
