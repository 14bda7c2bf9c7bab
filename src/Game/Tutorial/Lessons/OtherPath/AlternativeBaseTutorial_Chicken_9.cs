using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Tutorial.Lessons.OtherPath;

/// <summary>Buy hens, feed them, take their eggs: all in one go, for the lesson itself gives them the honey oats.</summary>
public sealed class AlternativeBaseTutorial_Chicken_9() : AnimalLesson("SpecialFeedTutorial", Buying, Feeding, Collecting)
{
    private const int Buying = 1150;
    private const int Feeding = 1151;
    private const int Collecting = 1129;
    private const string Texts = "tutorial.step.animal.chicken.";

    /// <summary>Until the last hen has begun to eat.</summary>
    private const float SecondsToEat = 0.3f;

    protected override bool CanHelp =>
        IsOpen(Collecting) && SlotsIn(AnimalState.Producing).Count is > 0 and var hens && Animals.GetFertilizer().Count >= hens;

    protected override Prompt? Next() => Quest?.QuestInfo.QuestId switch
    {
        Buying => Buy(Texts + "purchase"),
        Feeding => Feed(Texts + "feed"),
        Collecting => Give(AnimalState.ReadyToClaim, Texts + "collect"),
        _ => null,
    };

    protected override void Begin()
    {
        base.Begin();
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
