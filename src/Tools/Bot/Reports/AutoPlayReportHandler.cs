/*
 * Gathers a play session in memory and turns it into one text. StartRecording empties the notes
 * and subscribes to the quest and inventory signals, whose handlers fill the dictionaries; remarks
 * and cheats are instead pushed in through RecordTooltip and RecordCheat, which do nothing while
 * IsRecording is false. CreateReport only reads the notes, so it can be called at any time.
 * StopRecording exports and shows the text, then unsubscribes, but leaves the notes in place until
 * the next Reset or StartRecording.
 */
using System.Globalization;
using System.Text;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Tools.Reports;

namespace BrindleCove.Tools.Bot.Reports;

/// <summary>
/// Notes what happens until somebody wants to read it: finished quests, all that came and went, what the machine player gave itself, and
/// each of its remarks.
/// </summary>
public sealed class AutoPlayReportHandler
{
    private const string HEADER_PREFIX = "Report_";
    private const string FOLDER_PATH = "Assets/AutoPlayReports";

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ItemNames _itemNames = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    // Each in the order in which its entries came.
    private readonly OrderedDictionary<string, List<int>> _completedStoryQuests = new(StringComparer.Ordinal);
    private readonly OrderedDictionary<string, List<int>> _completedEventStoryQuests = new(StringComparer.Ordinal);
    private readonly OrderedDictionary<string, List<int>> _completedEventPopupQuests = new(StringComparer.Ordinal);
    /// <summary>
    /// For each reason, how much of each kind of item was given in all.
    /// </summary>
    private readonly OrderedDictionary<AutoPlayCheatReasons, OrderedDictionary<ExchangeTypeTuple, int>> _cheatRecord = [];
    /// <summary>
    /// One running pair of sums for each kind, changed in place by OnInventoryUpdated.
    /// </summary>
    private readonly OrderedDictionary<ExchangeTypeTuple, DataChangeTuple> _consumedExchangeData = [];
    private readonly StringBuilder _tooltipRecord = new();
    private int _toolTipIndex;

    public bool IsRecording { get; private set; }

    /// <summary>Forgets what was noted before.</summary>
    public void StartRecording()
    {
        // This also unsubscribes, so starting twice in a row doesn't leave the handlers subscribed
        // twice and count everything double.
        Reset();
        IsRecording = true;
        _signalBus.Subscribe<StoryQuestFinishedSignal>(OnStoryQuestFinished);
        _signalBus.Subscribe<EventQuestFinishedSignal>(OnEventQuestFinished);
        _signalBus.Subscribe<InventoryUpdatedSignal>(OnInventoryUpdated);
    }

    /// <summary>Writes the report into a file and shows it. If it can't be written, it is shown with the reason.</summary>
    public void StopRecording()
    {
        var report = CreateReport();
        // The file is written while the arguments are worked out, so the popup already knows the
        // path or the reason why there is none.
        _popupManager.Show(new ReportPopupData(report, "AutoPlay Report", ExportReport(report)));
        EndRecording();
    }

    /// <summary>
    /// Ends a recording that is still running as well; to go on after it, StartRecording has to be
    /// called.
    /// </summary>
    public void Reset()
    {
        EndRecording();
        _completedStoryQuests.Clear();
        _completedEventStoryQuests.Clear();
        _completedEventPopupQuests.Clear();
        _cheatRecord.Clear();
        _consumedExchangeData.Clear();
        _tooltipRecord.Clear();
        _toolTipIndex = 0;
    }

    public void RecordTooltip(string info)
    {
        // The number goes up only with a remark that is kept, so the trace counts 1, 2, 3 without
        // gaps.
        if (IsRecording) _tooltipRecord.Append(CultureInfo.InvariantCulture, $"{++_toolTipIndex}. {info} \n");
    }

    public void RecordCheat(AutoPlayCheatReasons reason, ExchangeData item)
    {
        if (!IsRecording) return;
        var items = _cheatRecord.GetOrCreate(reason);
        // The key is made anew for each call, so adding up rests on tuples of the same kind being
        // equal. A kind not seen yet counts from 0: gifts of 5 and then 3 under one reason make 8.
        var kind = new ExchangeTypeTuple(item);
        items[kind] = items.GetValueOrDefault(kind) + item.Value;
    }

    public string CreateReport() =>
        "\t ----- AUTOPLAY REPORT -----\n"
        + $"\n\nFINISHED EVENT STORY QUESTS:{GetEventStoryQuestsInfo()}\n"
        + $"\n\nFINISHED ONLY EVENT POPUP QUESTS:{GetEventPopupQuestsInfo()}\n"
        + $"\n\nFINISHED STORY QUESTS:{GetStoryQuestsInfo()}\n"
        + $"\nCONSUMED DATA INFO:\n{GetConsumedDataInfo()}"
        + $"\n\nCHEAT ADDED ITEMS:{GetCheatInfo()}"
        + $"\n\nTOOLTIP TRACE:\n{_tooltipRecord}";

    /// <returns>Where it is, or why it can't be written.</returns>
    private static string ExportReport(string report)
    {
        // The invariant culture keeps the date in the same calendar and digits on every machine.
        var name = string.Create(CultureInfo.InvariantCulture, $"{FOLDER_PATH}/{HEADER_PREFIX}{Time.LocalNow:yyyy-MM-dd-HH-mm-ss}.txt");
        // Write gives null when it worked and the reason when it didn't, so the folder is named
        // only for a file that exists.
        return ReportFiles.Write(name, report) ?? $"Exported under {Path.GetDirectoryName(ReportFiles.PathOf(name))}/...";
    }

    private string GetEventStoryQuestsInfo() => GetCompletedQuestsInfo(_completedEventStoryQuests);
    private string GetEventPopupQuestsInfo() => GetCompletedQuestsInfo(_completedEventPopupQuests);
    private string GetStoryQuestsInfo() => GetCompletedQuestsInfo(_completedStoryQuests);

    /// <summary>
    /// One block for each map, with the quest numbers in the order they were finished, as in "Map:
    /// X" and below it "12  15  ". With no quests at all it says "None".
    /// </summary>
    private static string GetCompletedQuestsInfo(OrderedDictionary<string, List<int>> questsByMap) =>
        questsByMap.Count == 0 ? "\nNone\n" : string.Concat(
        questsByMap.Select(map =>
            $"\nMap: {map.Key}\n{string.Concat(map.Value.Select(quest => quest.ToString(CultureInfo.InvariantCulture) + "  "))}"));

    /// <summary>
    /// Total is the net change since recording began, not what is in the storage: 30 gained and 12
    /// spent give 18, and it can be negative.
    /// </summary>
    private string GetConsumedDataInfo() => string.Concat(_consumedExchangeData.Select(item => string.Create(
        CultureInfo.InvariantCulture,
        $"{_itemNames.Of(item.Key.Type, item.Key.SubType)} -> Gained: {item.Value.Gained}, Spent: {item.Value.Spent}, Total: {item.Value.Gained - item.Value.Spent}\n")));

    private string GetCheatInfo()
    {
        var text = new StringBuilder();
        foreach (var (reason, items) in _cheatRecord)
        {
            text.Append(CultureInfo.InvariantCulture, $"\nReason: {reason}\n");
            foreach (var (item, amount) in items)
                text.Append(CultureInfo.InvariantCulture, $"{_itemNames.Of(item.Type, item.SubType)}: {amount}\n");
        }

        return text.ToString();
    }

    private void EndRecording()
    {
        IsRecording = false;
        // Reset comes here before the first StartRecording too, when nothing is subscribed yet;
        // hence the Try forms.
        _signalBus.TryUnsubscribe<StoryQuestFinishedSignal>(OnStoryQuestFinished);
        _signalBus.TryUnsubscribe<EventQuestFinishedSignal>(OnEventQuestFinished);
        _signalBus.TryUnsubscribe<InventoryUpdatedSignal>(OnInventoryUpdated);
    }

    private void OnStoryQuestFinished(StoryQuestFinishedSignal signal) =>
        Note(_completedStoryQuests, signal.StoryQuestModel.QuestInfo.MapIndex, signal.StoryQuestModel.QuestInfo.QuestId);

    /// <summary>A small job belongs to no map of its own.</summary>
    private void OnEventQuestFinished(EventQuestFinishedSignal signal)
    {
        var quest = signal.EventQuestModel.QuestInfo;
        // An event-wide quest is filed under the map that is active when it finishes. A null key
        // would make the dictionary throw, so no active map becomes an empty name.
        if (quest.IsEventWideQuest)
            Note(_completedEventPopupQuests, _mapLoadManager.GetActiveMapIndex() ?? "", quest.QuestId);
        else Note(_completedEventStoryQuests, quest.MapIndex, quest.QuestId);
    }

    /// <summary>
    /// The sign decides where it goes: from 10 down to 7 is -3 and adds 3 to Spent. An update
    /// without a change still makes an entry, with nothing added.
    /// </summary>
    private void OnInventoryUpdated(InventoryUpdatedSignal signal) =>
        _consumedExchangeData.GetOrCreate(new(signal.Type, signal.SubType)).AddData(signal.Current - signal.Old);

    /// <summary>
    /// A list, not a set: a quest that finishes twice is listed twice.
    /// </summary>
    private static void Note(OrderedDictionary<string, List<int>> questsByMap, string map, int quest) =>
        questsByMap.GetOrCreate(map).Add(quest);
}
