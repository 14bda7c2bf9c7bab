namespace BrindleCove.Game.Tutorial.Lessons.Home;

/// <summary>The stairs to the stream, the first ruin that nobody leads to at once.</summary>
public sealed class CrocodileRestorationTutorial()
    : RuinLesson(nameof(CrocodileRestorationTutorial), 3, 2002, "tutorial.step.restoration.complete");

/// <summary>What lies before a ruin, then the ruin.</summary>
public sealed class MonkeyStatueRestorationTutorial() : RuinLesson(nameof(MonkeyStatueRestorationTutorial), 7);

/// <summary>The jetty.</summary>
public sealed class LeverRestorationTutorial() : RuinLesson(nameof(LeverRestorationTutorial), 8, 2005);
