/*
 * Picks the prompt from the quest at hand: buy, then feed, then collect. Whenever a story quest is
 * activated, it waits a moment and then, if the last step is open, uses fertilizer on each
 * producing hen.
 */
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Tutorial.Lessons.OtherPath;

/// <summary>Buy hens, feed them, take their eggs: all in one go, for the lesson itself gives them the honey oats.</summary>
public sealed class AlternativeBaseTutorial_Chicken_9()
    : AnimalLesson("SpecialFeedTutorial", START_TUTORIAL_QUEST_ID, TUTORIAL_NEXT_STEP_QUEST_ID, TUTORIAL_LAST_STEP_QUEST_ID)
{
    private const int START_TUTORIAL_QUEST_ID = 1150;
    private const int TUTORIAL_NEXT_STEP_QUEST_ID = 1151;
    private const int TUTORIAL_LAST_STEP_QUEST_ID = 1129;
    private const string Texts = "tutorial.step.animal.chicken.";

    /// <summary>Until the last hen has begun to eat.</summary>
    private const float SecondsToEat = 0.3f;

    /// <summary>
    /// All or nothing: with three hens producing, a fertilizer count of two gives false and none is
    /// helped. No producing hen gives false as well.
    /// </summary>
    protected override bool CanHelp =>
        IsOpen(TUTORIAL_LAST_STEP_QUEST_ID) && SlotsIn(AnimalState.Producing).Count is > 0 and var hens
            && Animals.GetFertilizer().Count >= hens;

    protected override Prompt? Next() => Quest?.QuestInfo.QuestId switch
    {
        START_TUTORIAL_QUEST_ID => Buy(Texts + "purchase"),
        TUTORIAL_NEXT_STEP_QUEST_ID => Feed(Texts + "feed"),
        TUTORIAL_LAST_STEP_QUEST_ID => Give(AnimalState.ReadyToClaim, Texts + "collect"),
        _ => null,
    };

    protected override void Begin()
    {
        base.Begin();
        // The handler doesn't look at which quest was activated; CanHelp sorts that out, and only
        // after the delay.
        Listen<StoryQuestActivatedSignal>(() => Later(SecondsToEat, () =>
        {
            if (CanHelp) Help();
        }));
    }

    protected override void Help()
    {
        foreach (var hen in SlotsIn(AnimalState.Producing)) Animals.UseFertilizer(Coop!.Definition, hen);
    }
}
