using BrindleCove.Game.Buildings;

namespace BrindleCove.Game.Tutorial.Lessons.Later;

/// <summary>
/// Buy goats, feed them and make them quick with honey oats. It waits for a story that asks for that, so nobody installs it yet.
/// </summary>
public sealed class SpecialFeedTutorial()
    : AnimalLesson(nameof(SpecialFeedTutorial), START_TUTORIAL_QUEST_ID, TUTORIAL_NEXT_STEP_QUEST_ID, TUTORIAL_LAST_STEP_QUEST_ID)
{
    private const int START_TUTORIAL_QUEST_ID = 32;
    private const int TUTORIAL_NEXT_STEP_QUEST_ID = 63;
    private const int TUTORIAL_LAST_STEP_QUEST_ID = 40;
    private const string BUY_GOAT_TRANSLATION_KEY = "tutorial.step.animal.goat.purchase";
    private const string FEED_GOAT_TRANSLATION_KEY = "tutorial.step.animal.goat.feed";
    private const string PREMIUM_FEED_TRANSLATION_KEY = "tutorial.step.animal.goat.premiumfeed";
    private const string COLLECT_TRANSLATION_KEY = "tutorial.step.animal.goat.collect";

    protected override string BuildingType => BuildingTypeConstants.COWSHED;

    protected override Prompt? Next() => Quest?.QuestInfo.QuestId switch
    {
        START_TUTORIAL_QUEST_ID => Buy(BUY_GOAT_TRANSLATION_KEY),
        TUTORIAL_NEXT_STEP_QUEST_ID => Feed(FEED_GOAT_TRANSLATION_KEY),
        TUTORIAL_LAST_STEP_QUEST_ID => HurryAndCollect(PREMIUM_FEED_TRANSLATION_KEY, COLLECT_TRANSLATION_KEY),
        _ => null,
    };
}
