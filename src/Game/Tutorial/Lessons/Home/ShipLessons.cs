/*
 * Binds quests 854 and 41 to lessons that inherit their steps.
 */
namespace BrindleCove.Game.Tutorial.Lessons.Home;

public sealed class SailUpgradeTutorial() : SailLesson(nameof(SailUpgradeTutorial), 854);
public sealed class GoToExpeditionTutorial() : DepartureLesson(nameof(GoToExpeditionTutorial), 41);
