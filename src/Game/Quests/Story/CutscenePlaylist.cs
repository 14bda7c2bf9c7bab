namespace BrindleCove.Game.Quests.Story;

/// <summary>Finds the scenes that the player has seen on a map.</summary>
internal static class CutscenePlaylist
{
    /// <summary>In the order of the story.</summary>
    public static List<string> Of(string mapIndex, StoryQuestCollection story, StoryQuestLog log)
    {
        var scenes = new List<string>();
        var (visited, passed, waiting) = (new HashSet<int>(), new HashSet<int>(), new Queue<StoryQuestInfo>());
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
            visited.Add(quest.QuestId);
            if (log.Finished.Contains(quest.QuestId))
            {
                Add(quest.PostCutsceneName);
                passed.Add(quest.QuestId);
            }
            else if (log.Find(quest.QuestId) == null) return;

            foreach (var next in quest.DependentQuestIds.Where(id => !visited.Contains(id)).Select(id => story.InfosById[id]))
                if (next.RequiredQuestIds.TrueForAll(passed.Contains)) Enter(next);
        }

        void Add(string scene)
        {
            if (scene != "") scenes.Add(scene);
        }
    }
}
