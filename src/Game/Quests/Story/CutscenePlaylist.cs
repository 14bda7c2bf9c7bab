namespace BrindleCove.Game.Quests.Story;

/// <summary>Finds the scenes so far of the story that begins on a map, wherever it leads. None if no story begins there.</summary>
internal static class CutscenePlaylist
{
    /// <summary>In the order of the story.</summary>
    public static List<string> Of(string mapIndex, StoryQuestCollection story, IReadOnlySet<int> finished)
    {
        var (scenes, passed, waiting) = (new List<string>(), new HashSet<int>(), new Queue<StoryQuestInfo>());
        foreach (var root in story.NoQuestRequiredInfos.Where(quest => quest.MapIndex == mapIndex))
        {
            Enter(root);
            while (waiting.TryDequeue(out var quest)) Follow(quest);
        }
        return scenes;

        void Enter(StoryQuestInfo quest)
        {
            waiting.Enqueue(quest);
            Add(quest.PreCutsceneName);
        }

        void Follow(StoryQuestInfo quest)
        {
            if (!finished.Contains(quest.QuestId)) return;
            Add(quest.PostCutsceneName);
            passed.Add(quest.QuestId);
            foreach (var next in quest.DependentQuestIds.Select(id => story.InfosById[id]))
                if (next.RequiredQuestIds.TrueForAll(passed.Contains)) Enter(next);
        }

        void Add(string scene)
        {
            if (scene != "") scenes.Add(scene);
        }
    }
}
