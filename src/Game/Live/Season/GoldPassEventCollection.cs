using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Live.Season;

/// <summary>
/// Seasons. In the content stands a single one, and what is different in each season of the year; see <see cref="SeasonYears"/>.
/// </summary>
[ContentTable("GoldPassEvents")]
public sealed class GoldPassEventCollection : ISerializationHooks
{
    private readonly Dictionary<int, GoldPassEventData> _goldPassEventLookup = [];

    public List<GoldPassEventData> GoldPassEventData = [];

    /// <summary>From New Year on.</summary>
    public List<SeasonOfYear> Seasons = [];

    /// <summary>The step whose free gift is the season's decoration.</summary>
    public int DecorationStage;

    public GoldPassEventData? GetEventById(int id) => _goldPassEventLookup.GetValueOrDefault(id);

    public void OnAfterDeserialize()
    {
        _goldPassEventLookup.Clear();
        foreach (var season in GoldPassEventData)
        {
            season.Prepare();
            _goldPassEventLookup.Add(season.Id, season);
        }
    }
}

/// <summary>What is different in a season of the year.</summary>
public sealed class SeasonOfYear
{
    public int ThemeId;
    public ExchangeData Decoration = new();
}
