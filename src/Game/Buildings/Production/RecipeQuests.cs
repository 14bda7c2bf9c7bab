/*
 * Compares a recipe's two lists of quest ids with the quests finished in the story and in the map
 * event. AreDone gives the verdict, and TellMissing uses the same tests to show a tooltip about
 * one quest that is still open.
 */
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Buildings.Production;

/// <summary>Some things are made or sown only after certain quests of the story, or of the event that runs now.</summary>
public sealed class RecipeQuests
{
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly IMapEventManager _mapEventManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    /// <summary>
    /// An empty list counts as done, so a recipe that asks for no quests passes.
    /// </summary>
    public bool AreDone(RecipeBase recipe) =>
        recipe.RequiredQuestIds.TrueForAll(_storyQuestManager.IsFinished)
            && recipe.RequiredEventQuestIds.TrueForAll(_mapEventManager.IsQuestCompleted);

    /// <summary>Names the first one that isn't done.</summary>
    public void TellMissing(RecipeBase recipe)
    {
        var ofEvent = recipe.RequiredEventQuestIds.Where(quest => !_mapEventManager.IsQuestCompleted(quest))
            .Select(_mapEventManager.GetEventQuestInfo);
        var ofStory = recipe.RequiredQuestIds.Where(quest => !_storyQuestManager.IsFinished(quest))
            .Select(_storyQuestManager.GetStoryQuestInfo);
        // Open event quests come before those of the story. Quests without info are passed over,
        // and if none is left no tooltip appears.
        if (ofEvent.Concat(ofStory).FirstOrDefault(quest => quest != null) is { } missing)
            _tooltip.AnimateShow("top.tooltip.productionquestlocked.extra",
                ["questname", _localizationManager.GetLocalizedString(missing.TranslationKey)]);
    }
}
