using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Lessons.Later;

/// <summary>Mend an altar. It waits for a story in which there is one, so nobody installs it yet.</summary>
public sealed class AltarRestorationTutorial() : RuinLesson(nameof(AltarRestorationTutorial), 9)
{
    private const string TRANSLATION_KEY = "tutorial.step.grabsword";

    /// <summary>The window of the ruin says enough by itself.</summary>
    protected override Prompt? Next() =>
        base.Next() is not { } prompt ? null
        : prompt.Window == null ? prompt.Says(BubbleCharacter.Arlen, TRANSLATION_KEY)
        : prompt;
}
