using BrindleCove.Game.Buildings;

namespace BrindleCove.Game.Tutorial.Lessons.Later;

/// <summary>
/// Buy goats, feed them and make them quick with honey oats. It waits for a story that asks for that, so nobody installs it yet.
/// </summary>
public sealed class SpecialFeedTutorial() : AnimalLesson(nameof(SpecialFeedTutorial), Buying, Feeding, Collecting)
{
    private const int Buying = 32;
    private const int Feeding = 63;
    private const int Collecting = 40;
    private const string Texts = "tutorial.step.animal.goat.";

    protected override string BuildingType => BuildingTypeConstants.COWSHED;

    protected override Prompt? Next() => Quest?.QuestInfo.QuestId switch
    {
        Buying => Buy(Texts + "purchase"),
        Feeding => Feed(Texts + "feed"),
        Collecting => HurryAndCollect(Texts + "premiumfeed", Texts + "collect"),
        _ => null,
    };
}
