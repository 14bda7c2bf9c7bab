/*
 * Ties the watermill's lessons to quests 13 and 24; their base classes do the leading.
 */
namespace BrindleCove.Game.Tutorial.Lessons.Home;

public sealed class WatermillRestorationTutorial()
    : ErrandLesson(nameof(WatermillRestorationTutorial), 13, buildingWords: "tutorial.step.restoration.watermill.complete");

public sealed class ProductionTutorial() : MillLesson(nameof(ProductionTutorial), 24);
