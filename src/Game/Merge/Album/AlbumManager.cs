using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Merge.Jigsaw;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Cutscenes.Queue;

namespace BrindleCove.Game.Merge.Album;

public enum AlbumPageState
{
    /// <summary>The story hasn't come to it.</summary>
    ToCome,

    /// <summary>All its pieces have turned up. Odda still has something to say about it, and brings it along.</summary>
    Found,

    /// <summary>It waits for somebody to mend it.</summary>
    Torn,
    Whole,
}

/// <param name="Info">The puzzle.</param>
/// <param name="State">How it lies in the album.</param>
/// <param name="Work">What the player does for it now.</param>
public sealed record AlbumPage(MiniGamesInfo Info, AlbumPageState State, QuestTaskModel? Work);

/// <summary>
/// Odda's album. A page comes with its quest. Whoever leaves it out, or whose game ends over it, finds it here, and a whole one can be
/// laid once more.
/// </summary>
public sealed class AlbumManager
{
    [Inject] private readonly MiniGamesInfoManager _miniGamesInfoManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly UntoldScenes _untoldScenes = null!;

    public bool HasTornPage => GetPages().Any(page => page.State == AlbumPageState.Torn);

    /// <summary>In their order.</summary>
    public IEnumerable<AlbumPage> GetPages() =>
        _miniGamesInfoManager.GetAllMiniGameInfos().Where(info => info.QuestId != 0).Select(Describe);

    /// <summary>It was mended, and has brought its reward. Puzzles that belong to no album are new each time.</summary>
    public bool IsWhole(MiniGamesInfo page) => _miniGamesInfoManager.IsDone(page.Name);

    public void KeepWhole(MiniGamesInfo page)
    {
        if (page.QuestId != 0) _miniGamesInfoManager.KeepDone(page.Name);
    }

    private AlbumPage Describe(MiniGamesInfo info)
    {
        var work = _storyQuestManager.GetStoryQuestModel(info.QuestId)
            ?.TaskModels.FirstOrDefault(task => task.TaskInfo.Type == nameof(TaskType.CompleteMergeOrder));
        var state = IsWhole(info) ? AlbumPageState.Whole
            : !_storyQuestManager.IsFinished(info.QuestId) ? AlbumPageState.ToCome
            : _untoldScenes.HasAnyOf(info.QuestId) ? AlbumPageState.Found : AlbumPageState.Torn; // that scene will bring it
        return new(info, state, work);
    }
}
