using BrindleCove.Game.Map.Characters.LastStates;

namespace BrindleCove.Game.Story.Cutscenes.Queue;

/// <summary>A scene that waits for its turn.</summary>
/// <param name="CutsceneName">The scene.</param>
/// <param name="CharacterLastStateCommits">How it leaves the people. Saved already; applied when it begins.</param>
/// <param name="IsPreCutscene">It belongs before its quest.</param>
public sealed record CutscenePlayQueueItem(string CutsceneName, IReadOnlyList<CharacterLastStateCommit?> CharacterLastStateCommits,
    bool IsPreCutscene)
{
    /// <summary>Only this is played; none: the whole scene.</summary>
    public CutsceneInfo? Rest { get; init; }
}
