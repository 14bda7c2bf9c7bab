using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Common.PowerUps;

/// <summary>Nobody buys or lights dynamite before the story has got to the rocks that need it.</summary>
public sealed class DynamiteLock
{
    public const int UnlockQuest = 956;

    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    private bool _isOpen;

    /// <summary>
    /// Once open, it stays so until the game ends. Whoever begins elsewhere while the rocks still stand finds it shut, on purpose: dynamite
    /// is first needed there.
    /// </summary>
    public bool IsOpen => _isOpen |= _storyQuestManager.IsFinished(UnlockQuest)
        || (_storyQuestManager.IsActive(UnlockQuest) && MapTypeHelper.IsFirstExpedition(_mapLoadManager.GetActiveMapIndex()));
}
