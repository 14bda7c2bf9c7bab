using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Live;

namespace BrindleCove.Game.Live.Islands;

/// <summary>An event with those that follow it in its time, as the save has them.</summary>
public sealed class EventGroupModel
{
    /// <summary>Empty while none runs.</summary>
    public string StarterEventName { get; private set; } = "";
    public string CurrentEventName { get; private set; } = "";

    /// <summary>The first one and every follower that was played so far.</summary>
    public Dictionary<string, EventModel> EventModels { get; } = new(StringComparer.Ordinal);

    public EventModel? InitialEventModel => GetEventModel(StarterEventName);
    public EventModel? GetEventModel(string templateName) => EventModels.GetValueOrDefault(templateName);
    public bool TryGetCurrentCurrentEventModel([NotNullWhen(true)] out EventModel? model) =>
        EventModels.TryGetValue(CurrentEventName, out model);

    public void Reset()
    {
        (StarterEventName, CurrentEventName) = ("", "");
        EventModels.Clear();
    }

    /// <summary>It is the current one from now on.</summary>
    public void SaveActiveEventModel(EventModel model)
    {
        EventModels[model.EventTemplateName] = model;
        CurrentEventName = model.EventTemplateName;
    }

    public void SetStartEventName(EventInfo info) => StarterEventName = info.TemplateName;

    /// <param name="saved">The record.</param>
    /// <param name="infoOf">An event as it was when it began: by its name and that time. None: the content no longer has it.</param>
    public void Read(WispEventGroupData saved, Func<string, long, EventInfo?> infoOf)
    {
        Reset();
        if (string.IsNullOrEmpty(saved.StarterEventName) || string.IsNullOrEmpty(saved.CurrentEventName)) return;
        foreach (var (name, order) in saved.CurrentMapOrderDict)
        {
            if (!saved.LastStartDateDict.TryGetValue(name, out var begun)) continue;
            var model = new EventModel(name, order, begun);
            if (infoOf(name, model.Start) is { } info) model.Read(saved, info);
            EventModels[name] = model;
        }

        // Without its own progress nothing could go on.
        if (EventModels.ContainsKey(saved.StarterEventName) && EventModels.ContainsKey(saved.CurrentEventName))
            (StarterEventName, CurrentEventName) = (saved.StarterEventName, saved.CurrentEventName);
        else Reset();
    }

    public WispEventGroupData ToWispData()
    {
        var record = new WispEventGroupData { StarterEventName = StarterEventName, CurrentEventName = CurrentEventName };
        foreach (var model in EventModels.Values) model.SaveToWispData(record);
        return record;
    }
}

/// <summary>How far an event is.</summary>
public sealed class EventModel(string eventTemplateName, int currentMapOrder, string lastStartDate)
{
    public EventModel(EventInfo info)
        : this(info.TemplateName, FirstOrderOf(info), info.StartDate.ToString(CultureInfo.InvariantCulture))
    { }

    public string EventTemplateName { get; } = eventTemplateName;

    /// <summary>Of the island on which it is played.</summary>
    public int CurrentMapOrder { get; set; } = currentMapOrder;
    public string LastStartDate { get; } = lastStartDate;

    /// <summary>In the order of the content. After a start of the game those that wait stand last.</summary>
    public OrderedDictionary<int, EventQuestModel> EventQuestModelsById { get; } = [];

    /// <summary>When it began; 0 if the save doesn't tell.</summary>
    public long Start => long.TryParse(LastStartDate, CultureInfo.InvariantCulture, out var start) ? start : 0;

    /// <summary>The event is over, and the gifts that their tokens reach are given.</summary>
    public void ClaimFinishedQuests()
    {
        foreach (var quest in EventQuestModelsById.Values.Where(quest => quest.State == QuestState.Finished))
            quest.State = QuestState.Claimed;
    }

    /// <summary>Quests that wait aren't saved: they are met again. Whoever was on an island that is gone is on the first one.</summary>
    public void Read(WispEventGroupData saved, EventInfo info)
    {
        if (info.GetMapByOrder(CurrentMapOrder) == null) CurrentMapOrder = FirstOrderOf(info);
        foreach (var quest in info.AllQuests)
        {
            var key = quest.QuestId.ToString(CultureInfo.InvariantCulture);
            if (saved.ActiveQuestDict.TryGetValue(key, out var progress))
                EventQuestModelsById[quest.QuestId] = EventQuestModel.Read(quest, progress);
            else if (saved.CompletedQuestStateDict.TryGetValue(key, out var state))
            {
                var done = EventQuestModelsById[quest.QuestId] = new(quest) { State = (QuestState)state };
                done.CompleteTasks();
            }
        }
    }

    /// <exception cref="InvalidOperationException">A quest is in a state that doesn't exist.</exception>
    public void SaveToWispData(WispEventGroupData record)
    {
        record.CurrentMapOrderDict[EventTemplateName] = CurrentMapOrder;
        record.LastStartDateDict[EventTemplateName] = LastStartDate;
        foreach (var (questId, quest) in EventQuestModelsById)
        {
            var key = questId.ToString(CultureInfo.InvariantCulture);
            switch (quest.State)
            {
                case QuestState.Activated:
                    record.ActiveQuestDict[key] = quest.ToWispData();
                    break;
                case QuestState.Finished or QuestState.Claimed:
                    record.CompletedQuestStateDict[key] = (int)quest.State;
                    break;
                case QuestState.Waiting:
                    break;
                default:
                    throw new InvalidOperationException($"EventQuest: {questId} has non declared quest state!");
            }
        }
    }

    private static int FirstOrderOf(EventInfo info) => info.MapEventInfo.Select(map => map.Order).DefaultIfEmpty().Min();
}
