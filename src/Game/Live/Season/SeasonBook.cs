using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Live.Season;

/// <summary>Which season is played, how far the player is, and their place in the save. All who work for the season share it.</summary>
public sealed class SeasonBook
{
    private const string LogExtraKey = "goldpassId";

    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;

    public GoldPassEventModel Progress { get; private set; } = new();

    /// <summary>The one that the player's progress belongs to; it may be over.</summary>
    public GoldPassEventData? Season { get; private set; }

    /// <summary>Never one that the content doesn't know any more.</summary>
    public bool IsActive => Progress.Status.HasFlag(EventStatus.Active) && Season != null;

    public int Score => _inventoryManager.GetValue(ExchangeType.Score, ScoreType.GoldPassEventScore);

    /// <summary>The furthest step that has been reached.</summary>
    public int Stage => Season?.CalculateStage(Score) ?? 0;
    public bool IsWholeWayDone => Season is { } season && Stage == season.LastStage;

    /// <summary>The exchange notes a pass here, whoever gives it; it isn't counted yet.</summary>
    public bool HasNewPass => !Progress.IsGoldPassActivated && Record is { IsGoldPassActivated: 1 };

    /// <param name="find">The season with a number.</param>
    public void Load(Func<int, GoldPassEventData?> find)
    {
        if (Record is { } record) Progress = new(record);
        Season = find(Progress.EventId);
    }

    public void Save(bool isImmediate = false)
    {
        var record = Progress.ConvertToWisp();
        if (HasNewPass) record.IsGoldPassActivated = 1;
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_GOLDPASSEVENT, record, isImmediate);
    }

    /// <summary>From here on the progress is that of this season.</summary>
    public void Begin(GoldPassEventData season, GoldPassEventModel progress) => (Season, Progress) = (season, progress);

    /// <summary>Nobody has played any season yet.</summary>
    public void Forget() => Progress = new();

    public void ForgetPass()
    {
        Progress.IsGoldPassActivated = false;
        ForgetNewPass();
    }

    public void ForgetNewPass()
    {
        if (Record is { } record) record.IsGoldPassActivated = 0;
    }

    public Dictionary<string, object?> GetLogExtra() => new() { [LogExtraKey] = Progress.EventId };
    public void LogAction(int reasonId, int reasonItemId) => LogManager.LogAction(reasonId, reasonItemId, GetLogExtra());

    private WispGoldPassEventData? Record => _dataManager.GetData<WispGoldPassEventData>(WispDataConstants.WISPDATA_KEYWORD_GOLDPASSEVENT);
}
