using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Interaction.Doubts;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Expeditions.Farewell;

/// <summary>The last deed on the first island sets the ship in motion, and nobody comes back there. So the player says when.</summary>
public sealed class LastGoodbye : IClearingQuestion
{
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly ICutsceneManager _cutsceneManager = null!;
    [Inject] private readonly TaskGoals _taskGoals = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    public bool TryAsk(MapItem item, Action clear)
    {
        if (!MapTypeHelper.IsTutorialMap(item.Definition.MapIndex) || FindNextMap(item) is not { } next) return false;
        _popupManager.Show(new LastGoodbyePopupData(item.Definition.MapIndex, next, clear));
        return true;
    }

    /// <summary>Where the story leads as soon as this is cleared.</summary>
    private string? FindNextMap(MapItem item) => _storyQuestManager.GetActiveQuests()
        .Where(quest => quest.TaskModels.Where(task => !task.IsProgressComplete()).ToList() is [var last] && _taskGoals.Find(last) == item)
        .Select(quest => _cutsceneManager.FindCutsceneInfo(quest.QuestInfo.PostCutsceneName))
        .SelectMany(scene => scene == null ? [] : CutsceneMaps.VisitedBy(scene)).FirstOrDefault();
}
