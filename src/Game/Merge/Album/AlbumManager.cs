using System.Collections;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Merge.Jigsaw;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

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
public sealed class AlbumManager : Manager
{
    [Inject] private readonly MiniGamesInfoManager _miniGamesInfoManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;

    /// <summary>
    /// Quests whose scene will bring the page itself. What a game takes along when it ends lies in the album at the next start.
    /// </summary>
    private readonly HashSet<int> _onTheirWay = [];

    protected override bool IsUseAssetLoader => false;

    public bool HasTornPage => GetPages().Any(page => page.State == AlbumPageState.Torn);

    public override IReadOnlyList<IService?> GetDependencies() => [_miniGamesInfoManager, _storyQuestManager];

    /// <summary>In their order.</summary>
    public IEnumerable<AlbumPage> GetPages() =>
        _miniGamesInfoManager.GetAllMiniGameInfos().Where(info => info.QuestId != 0).Select(Describe);

    /// <summary>It was mended, and has brought its reward. Puzzles that belong to no album are new each time.</summary>
    public bool IsWhole(MiniGamesInfo page) => _miniGamesInfoManager.IsDone(page.Name);

    /// <summary>The player sees it: from now on it is their business.</summary>
    public void LayOut(MiniGamesInfo page) => _onTheirWay.Remove(page.QuestId);

    public void KeepWhole(MiniGamesInfo page)
    {
        if (page.QuestId != 0) _miniGamesInfoManager.KeepDone(page.Name);
    }

    protected override IEnumerator InitializeManager()
    {
        Listen<StoryQuestFinishedSignal>(OnQuestFinished);
        SetManagerReady();
        yield break;
    }

    private void OnQuestFinished(StoryQuestFinishedSignal signal) => _onTheirWay.Add(signal.StoryQuestModel.QuestInfo.QuestId);

    private AlbumPage Describe(MiniGamesInfo info)
    {
        var work = _storyQuestManager.GetStoryQuestModel(info.QuestId)
            ?.TaskModels.FirstOrDefault(task => task.TaskInfo.Type == nameof(TaskType.CompleteMergeOrder));
        var state = IsWhole(info) ? AlbumPageState.Whole
            : !_storyQuestManager.IsFinished(info.QuestId) ? AlbumPageState.ToCome
            : _onTheirWay.Contains(info.QuestId) ? AlbumPageState.Found : AlbumPageState.Torn;
        return new(info, state, work);
    }
}
