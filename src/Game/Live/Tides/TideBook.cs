using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Live.Tides;

/// <summary>Which week and day of the tides run, what the player has of them, and their place in the save.</summary>
public sealed class TideBook
{
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly PeriodicQuestDataManager _periodicQuestDataManager = null!;

    public PeriodicQuestEventModel Progress { get; set; } = new();
    public PeriodicQuestEventData? Week { get; set; }
    public PeriodicQuestGroupData? Day { get; set; }

    /// <summary>False: the settings of the backend have turned the tides off.</summary>
    public bool IsSwitchedOn { get; set; }

    /// <summary>The save has been read, so that changes may be written to it.</summary>
    public bool IsKept { get; set; }

    /// <summary>There is something to do and to see.</summary>
    public bool IsActive => IsSwitchedOn && Progress.HasActiveEvent && Week != null;

    /// <summary>The number of the week in the save; none: it knows of no tides.</summary>
    public int? SavedWeek => Record?.CurrentEventId;

    public void Load()
    {
        if (Record is not { } record) return;
        Progress = new(record, _periodicQuestDataManager);
        Week = _periodicQuestDataManager.GetEventData(Progress.CurrentEventId);
        Day = _periodicQuestDataManager.GetQuestGroupData(Progress.CurrentEventId, Progress.CurrentQuestGroupId);
    }

    /// <summary>While the table of quests can't be read, those of the player only seem to be gone.</summary>
    public void Save(bool isImmediate = false)
    {
        if (IsKept && _periodicQuestDataManager.HasWeeks)
            _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_PERIODICQUESTEVENT, Progress.ConvertToWisp(), isImmediate);
    }

    private WispPeriodicQuestEventData? Record =>
        _dataManager.GetData<WispPeriodicQuestEventData>(WispDataConstants.WISPDATA_KEYWORD_PERIODICQUESTEVENT);
}
