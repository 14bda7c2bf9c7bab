/*
 * Messages about the list, sent over the signal bus: QuestRows reports new rows, QuestDetails the
 * opening of the panel, StoryQuestScrollArea a drag.
 */
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.List;

/// <summary>
/// Fired once the row is initialised and registered, so a listener can already get it from
/// QuestRows.Find.
/// </summary>
public sealed record StoryQuestAreaItemAddedSignal(IQuestModel StoryQuestModel);

public sealed record StoryQuestDetailShowStartedSignal(IQuestModel StoryQuestModel, QuestAreaItem QuestAreaItem,
    StoryQuestDetailUI StoryQuestDetailUI);

/// <summary>The panel stands still.</summary>
public sealed record StoryQuestDetailShowEndedSignal(IQuestModel StoryQuestModel, QuestAreaItem QuestAreaItem,
    StoryQuestDetailUI StoryQuestDetailUI);

public sealed record StoryQuestDetailHideStartedSignal(IQuestModel StoryQuestModel);

public sealed record StoryQuestDetailHideEndedSignal(IQuestModel StoryQuestModel);

/// <summary>The player drags the list.</summary>
public sealed record StoryQuestScrollStartedSignal;
