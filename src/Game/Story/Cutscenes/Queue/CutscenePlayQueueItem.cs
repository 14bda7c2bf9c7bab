using BrindleCove.Game.Map.Characters.LastStates;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Story.Cutscenes.Queue;

/// <summary>A scene that waits for its turn.</summary>
/// <param name="CutsceneName">The scene.</param>
/// <param name="CharacterLastStateCommits">How it leaves the people. Saved already; applied when it begins.</param>
/// <param name="IsPreCutscene">It belongs before its quest, or the player has asked for it.</param>
public sealed record CutscenePlayQueueItem(string CutsceneName, IReadOnlyList<CharacterLastStateCommit?> CharacterLastStateCommits,
    bool IsPreCutscene)
{
    /// <summary>Only this is played; none: the whole scene.</summary>
    public CutsceneInfo? Rest { get; init; }

    /// <summary>It tells of that. None: it belongs to no quest.</summary>
    public BaseQuestInfo? Quest { get; init; }

    /// <summary>The story goes on with it where that one has ended.</summary>
    public bool Follows(CutscenePlayQueueItem told) => Quest != null && told.Quest is { } before
        && (Quest == before || (Quest is StoryQuestInfo quest && quest.RequiredQuestIds.Contains(before.QuestId)));
}
