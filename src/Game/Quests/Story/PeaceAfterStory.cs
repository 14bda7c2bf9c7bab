using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Texts;

namespace BrindleCove.Game.Quests.Story;

/// <summary>
/// The story is told, and the cove lies still: nobody calls, asks or rings, until the player has had an evening of it or begins the game
/// anew. Whatever comes meanwhile waits.
/// </summary>
public sealed class PeaceAfterStory : Component
{
    public const string SecondsKey = "unasked.windows.seconds.peace";

    /// <summary>Of play.</summary>
    private const float UsualSeconds = 1200;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly IUserManager _userManager = null!;

    private Routine? _evening;

    public bool IsNow { get; private set; }

    /// <summary>Gifts and invitations can wait for the last pages, too.</summary>
    public bool IsNear => _storyQuestManager.GetActiveQuests().Exists(quest => quest.QuestInfo.IsLastPage);

    protected override void OnCreate() => Listen<StoryQuestFinishedSignal>(signal =>
    {
        if (!signal.StoryQuestModel.QuestInfo.IsEnd) return;
        _evening?.Stop();
        _evening = StartRoutine(Last());
    });

    private IEnumerator Last()
    {
        Set(true);
        yield return Wait.Seconds(_userManager.getSettings(SecondsKey).ParseOrDefaultFloat(UsualSeconds));
        Set(false);
    }

    private void Set(bool isNow)
    {
        IsNow = isNow;
        _signalBus.Fire(new PeaceAfterStorySignal());
    }
}

/// <summary>It has begun or ended.</summary>
public sealed record PeaceAfterStorySignal;
