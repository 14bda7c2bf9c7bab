/*
 * Binds two hint lessons to quests 1140 and 1142, only the first explained.
 */
namespace BrindleCove.Game.Tutorial.Lessons.FirstIsland;

public sealed class QuestHintTutorial() : QuestHintLesson(nameof(QuestHintTutorial), 1140, isExplained: true);
public sealed class QuestSecondHintTutorial() : QuestHintLesson(nameof(QuestSecondHintTutorial), 1142);
