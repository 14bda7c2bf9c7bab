using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Animals.Popup;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Lessons.Home;

// The coop: mend it, fill it, feed the hens and take their eggs.

public sealed class AnimalRestoreChickenTutorial()
    : ErrandLesson(nameof(AnimalRestoreChickenTutorial), 21, buildingWords: "tutorial.step.animal.restore.chicken",
        speaker: BubbleCharacter.Maren);

public sealed class AnimalPurchaseTutorial() : AnimalLesson(nameof(AnimalPurchaseTutorial), 23)
{
    /// <summary>The last price floats away before its window goes.</summary>
    protected override bool IsOver => base.IsOver && !(Window<AnimalPopup>() != null && IsRewardFlying);

    protected override Prompt? Next() => Quest == null ? null : Buy("tutorial.step.animal.purchase");
}

public sealed class AnimalFeedTutorial() : AnimalLesson(nameof(AnimalFeedTutorial), 25)
{
    protected override Prompt? Next() => Quest == null ? null : Feed("tutorial.step.animal.feed");
}

/// <summary>Honey oats make the hens quick; then the basket takes the eggs.</summary>
public sealed class AnimalFeedSpecialCollectTutorial() : AnimalLesson(nameof(AnimalFeedSpecialCollectTutorial), 927)
{
    private const string PREMIUM_FEED_TRANSLATION_KEY = "tutorial.step.animal.premiumfeed";
    private const string COLLECT_TRANSLATION_KEY = "tutorial.step.animal.collect";

    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;

    protected override Prompt? Next() =>
        Quest == null ? null : HurryAndCollect(PREMIUM_FEED_TRANSLATION_KEY, COLLECT_TRANSLATION_KEY);

    protected override bool CanHelp => MissingOats > 0;

    protected override void Help() => _exchangeManagerWrapper.ProcessAtomic(
        [new(ExchangeType.ResourceItem, Animals.GetFertilizer().Item, MissingOats)], LogConstants.ANIMAL_TUTORIAL_INGREDIENTS, 0);

    /// <summary>One for each hen that needs it.</summary>
    private int MissingOats => SlotsIn(AnimalState.Producing).Count - Animals.GetFertilizer().Count;
}
