using System.Globalization;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Quests.Story;

/// <summary>Which quests are being played and which are done, as the save has it.</summary>
internal sealed class StoryQuestLog
{
    private readonly Dictionary<int, StoryQuestModel> _storyQuestModelsById = [];
    private readonly HashSet<int> _finishedQuestIds = [];

    /// <summary>In no order to rely on. Take a copy if quests may end meanwhile.</summary>
    public IReadOnlyCollection<StoryQuestModel> Active => _storyQuestModelsById.Values;

    /// <summary>In the order in which they ended: it only ever grows, and the save keeps it.</summary>
    public IReadOnlySet<int> Finished => _finishedQuestIds;

    public StoryQuestModel? Find(int questId) => _storyQuestModelsById.GetValueOrDefault(questId);

    public StoryQuestModel Begin(StoryQuestInfo quest) => _storyQuestModelsById[quest.QuestId] = new(quest);

    public void Finish(int questId)
    {
        _storyQuestModelsById.Remove(questId);
        _finishedQuestIds.Add(questId);
    }

    public void Clear()
    {
        _storyQuestModelsById.Clear();
        _finishedQuestIds.Clear();
    }

    /// <summary>What content no longer knows is left out; what the level doesn't allow begins anew later.</summary>
    public void Read(WispStoryQuestsData record, StoryQuestCollection story, int level)
    {
        Clear();
        foreach (var saved in record.Quests)
        {
            if (!story.InfosById.TryGetValue(saved.QuestId, out var quest))
                LogManager.sendLogWarningEvent(
                    string.Create(CultureInfo.InvariantCulture, $"Quest {saved.QuestId} is removed. Info is missing!"));
            else if (level >= quest.RequiredLevel) _storyQuestModelsById[quest.QuestId] = new(quest, saved);
        }
        _finishedQuestIds.UnionWith(record.FinishedQuestsDict.Values);
    }

    public void Write(WispStoryQuestsData record)
    {
        record.FinishedQuestsDict.Clear();
        foreach (var id in _finishedQuestIds) record.FinishedQuestsDict[id.ToString(CultureInfo.InvariantCulture)] = id;
        record.Quests.Clear();
        record.Quests.AddRange(_storyQuestModelsById.Values.Select(model => model.ToWispData()));
    }

    /// <summary>Whoever has finished a quest has finished all that stand before it. True if some were missing.</summary>
    public bool FinishBackwards(StoryQuestCollection story)
    {
        var count = _finishedQuestIds.Count;
        var open = new Stack<int>(_finishedQuestIds);
        while (open.TryPop(out var id))
        {
            foreach (var required in story.InfosById.GetValueOrDefault(id)?.RequiredQuestIds ?? [])
                if (_finishedQuestIds.Add(required)) open.Push(required);
        }
        return _finishedQuestIds.Count > count;
    }
}
