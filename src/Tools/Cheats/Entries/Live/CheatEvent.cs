/*
 * Starts a chosen island event on a chosen map, or moves the end of the one that runs, and plays
 * through its quests, maps and tokens by button. Prepare lists the events and ends in
 * OnEventSelected, which notes the id in _eventId and fills the dropdown of maps; ApplyCheat
 * relies on both. The buttons act at once, and the ones that complete quests meet in Complete,
 * which also brings the map up to date.
 */
using System.Globalization;
using BrindleCove.Calendar;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Tools.Cheats.Overlay;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Cheats.Entries.Live;

/// <summary>An island that comes and goes, now.</summary>
public sealed class CheatEvent : BaseCheat
{
    private const string Event = "Start Event";
    private const string Maps = "Event Maps";
    private const string StartOffset = "StartOffset";
    private const string Duration = "Duration";
    private const string Progress = "EventProgress";
    private const string NoneLeft = "Not completed quest not found.";

    [Inject] private readonly Container _container = null!;
    [Inject] private readonly MapEventManager _mapEventManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly EventInfoManager _eventInfoManager = null!;
    [Inject] private readonly EventQuests _eventQuests = null!;
    [Inject] private readonly EventTravel _eventTravel = null!;
    [Inject] private readonly EventQuestsArea _eventQuestsArea = null!;
    [Inject] private readonly TooltipComponent _tooltipComponent = null!;

    /// <summary>
    /// Written by OnEventSelected alone, so it follows the dropdown and not the event that runs.
    /// </summary>
    private int _eventId;

    public override string Icon => "calendar";

    public override void Prepare()
    {
        var events = _eventInfoManager.GetAllEvents();
        var current = _mapEventManager.GetCurrentEventInfo();
        var options = events.ConvertAll(island => string.Create(CultureInfo.InvariantCulture, $"{island.Id}-{island.TemplateName}"));
        // Without a running event no id matches, FindIndex gives -1, and the first event is
        // chosen.
        var place = Math.Max(0, events.FindIndex(island => island.Id == current?.Id));
        this.SetDropdownArgument(Event, options, place, option => OnEventSelected(option, isByHand: true));
        // Filled by OnEventSelected at the end of Prepare. It stays empty if there are no events,
        // and ApplyCheat then stops.
        this.SetDropdownArgument(Maps, []);
        this.SetIntArgument(StartOffset, 3);
        this.SetIntArgument(Duration, 7 * LiveCalendar.Day);
        this.SetIntArgument(Progress, current == null ? 0 : _inventoryManager.GetValue(ExchangeType.Score, ScoreType.EventToken));
        AddButton("Set event reward progress", SetEventRewardProgress);
        AddButton("Complete current map story quests", CompleteCurrentMapQuests);
        AddButton("Complete all event wide quests", CompleteAllEventWideQuests);
        AddButton("Complete any event wide quest", CompleteAnyEventWideQuest);
        // Not added through AddButton, so it also answers without a running event, as does the
        // reset of the cheat below.
        this.SetButtonArgument("Complete first active story quest", CompleteFirstActiveStoryQuest);
        AddButton("Reset current map quests", ResetCurrentMapQuests);
        AddButton("Progress to the next map", GotoNextMap);
        this.SetButtonArgument("Reset Event Cheat", ResetEventCheat);
        // Comes last because it fills the dropdown of maps that is set empty above. As the choice
        // isn't made by hand, the token count in the progress field stays.
        if (options.Count > 0) OnEventSelected(options[place], isByHand: false);
    }

    /// <exception cref="ArgumentException">It would be over before it begins, or the player's level is too low for it.</exception>
    public override void ApplyCheat()
    {
        var (offset, duration) = (this.GetNumber(StartOffset), this.GetNumber(Duration));
        var isRunning = _eventId == _mapEventManager.GetCurrentEventInfo()?.Id; // only its end is moved
        // With an offset of 3, a duration of 3 is refused and 4 is accepted. A negative offset
        // counts as 0 here, so the duration must then be at least 1.
        if (!isRunning && duration <= Math.Max(0, offset))
            throw new ArgumentException($"\"{Duration}\" counts from now, as \"{StartOffset}\" does, and must be longer");
        if (this.GetDropdownArgument(Maps) is not { } map) return; // there is no event
        _mapEventManager.CheatEventStart(_eventId, map, offset, duration);
    }

    /// <summary>For what needs an event that runs.</summary>
    private void AddButton(string text, Action press) => this.SetButtonArgument(text, () =>
    {
        // Asked at each press, not in Prepare, since an event may begin or end while the entry is
        // shown.
        if (_mapEventManager.GetCurrentEventInfo() == null) _tooltipComponent.AnimateShow("NO ACTIVE EVENT", 1);
        else press();
    });

    private void OnEventSelected(string option, bool isByHand)
    {
        // Split at the first hyphen only, so a name may have hyphens of its own: "12-north-bay"
        // gives 12 and "north-bay".
        var parts = option.Split('-', 2);
        _eventId = int.Parse(parts[0], CultureInfo.InvariantCulture);
        var maps = _eventInfoManager.GetEventInfo(parts[1]) is { } info ? GetEventMaps(info).Select(map => map.TemplateName).ToList() : [];
        // To begin on another one would take the tokens
        var played = isByHand ? null : _mapEventManager.GetCurrentEventMapInfo()?.TemplateName;
        // The running map is preselected only when Prepare makes the choice. After a choice by
        // hand, or if that map isn't in the list, IndexOf gives -1 and the first map is taken.
        this.SetDropdownArgument(Maps, maps, Math.Max(0, maps.IndexOf(played ?? "")));
        if (isByHand) this.SetIntArgument(Progress, 0);
        this.RefreshView();
    }

    /// <summary>In the order in which they are played.</summary>
    private static IEnumerable<EventMapInfo> GetEventMaps(EventInfo info) => info.MapEventInfo.OrderBy(map => map.Order);

    private void SetEventRewardProgress() => SetTokens(Math.Max(0, this.GetNumber(Progress)));

    private void CompleteCurrentMapQuests()
    {
        // Copied into a list first, so that completing quests can't disturb the query that finds
        // them.
        Complete([.. _eventQuests.GetCurrentMapStoryQuests()]);
        _popupManager.CloseCheats();
    }

    private void CompleteAllEventWideQuests()
    {
        Complete([.. _eventQuests.GetAllQuests().Where(quest => quest.IsEventWideQuest)]);
        _popupManager.CloseCheats();
    }

    private void CompleteAnyEventWideQuest()
    {
        if (_eventQuests.GetAllQuests().FirstOrDefault(quest => quest is { IsEventWideQuest: true, IsCompleted: false }) is { } quest)
            Complete(quest);
        else _tooltipComponent.AnimateShow(NoneLeft, 1);
    }

    private void CompleteFirstActiveStoryQuest()
    {
        // Other kinds of quests are left out. An empty list and a list of nothing but completed
        // quests get different messages.
        var quests = _eventQuestsArea.GetSortedActiveQuests().OfType<EventQuestModel>().ToList();
        if (quests.Count == 0) _tooltipComponent.AnimateShow("Quest Not Found", 1);
        else if (quests.Find(quest => !quest.IsCompleted) is { } open) Complete(open);
        else _tooltipComponent.AnimateShow(NoneLeft, 1);
    }

    private void GotoNextMap()
    {
        // AddButton has made sure that an event runs, so null stands for the last map here.
        var next = _mapEventManager.GetCurrentEventInfo()?.GetNextMap(_mapEventManager.GetCurrentEventMapInfo());
        if (next == null) _tooltipComponent.AnimateShow("THIS IS THE LAST MAP", 1);
        else _eventTravel.LoadToNextMap();
    }

    /// <summary>Also those of the event's other maps: their tokens go, too.</summary>
    private void ResetCurrentMapQuests()
    {
        foreach (var quest in _eventQuests.GetAllQuests().ToList()) _eventQuests.CheatResetQuest(quest);
        _eventQuestsArea.RefreshView();
        SetTokens(0);
    }

    /// <summary>From the next start on the calendar decides again.</summary>
    private static void ResetEventCheat() => Preferences.Set(EventKeys.PLAYER_PREFS_EVENT_CHEAT, EventKeys.NoCheatedEvent);

    private void Complete(params IReadOnlyList<EventQuestModel> quests)
    {
        // This must be the model's own dictionary and not a copy: what the tasks take out of it is
        // found by comparing it with the list made on the next line. If 5 items were there and 2
        // keys are missing afterwards, those 2 are handed to WholesaleRemoval. Without an active
        // map both are empty and nothing is removed.
        var items = _mapPlacementDataManager.GetActiveMapDataModel()?.MapItemDefinitionsByDefinitionId ?? [];
        var before = items.Values.ToList();
        foreach (var quest in quests)
        {
            // The tasks are completed before their quest. A task type without a handler is passed
            // over, and the quest is completed all the same.
            foreach (var task in quest.QuestInfo.Tasks)
                _storyQuestManager.GetTaskHandler(task.Type)?.AutoCompleteTask(quest.QuestInfo.MapIndex, task);
            _eventQuests.CheatCompleteQuest(quest);
        }

        // Tasks that end by themselves clear only the data
        if (before.FindAll(item => !items.ContainsKey(item.Id!)) is { Count: > 0 } gone) _container.New<WholesaleRemoval>().Remove(gone);
        _eventQuestsArea.RefreshView(); // it hears only of quests that players end
    }

    /// <summary>
    /// Sets the count itself and doesn't add to it, so 0 takes all tokens away.
    /// </summary>
    private void SetTokens(int count) => _inventoryManager.SetValue(ExchangeType.Score, ScoreType.EventToken, count);
}
