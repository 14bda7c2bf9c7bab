using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Lessons.FirstIsland;

// The errands of the first island, in the order of the story.

public sealed class MapItemTapTutorial() : ErrandLesson(nameof(MapItemTapTutorial), 1137, "tutorial.step.tap")
{
    protected override bool ComesAtOnce => true;
}

/// <summary>
/// With a finger the first tap shows the price and the second one pays it; a click does both. Whoever has cleared the driftwood knows that:
/// it is for those who hesitate.
/// </summary>
public sealed class MapItemDoubleTapTutorial() : ErrandLesson(nameof(MapItemDoubleTapTutorial), 1138)
{
    protected override Prompt? Next()
    {
        if (Goal is not { } item || !CanClear(item)) return null;
        var isOneEnough = Input.HasMouse || PriceBubbles.GetFocusedInteractionUI()?.MapItem == item;
        return isOneEnough ? Prompt.Tap(item).Says(BubbleCharacter.Arlen, "tutorial.step.doubletap") : Prompt.Tap(item).Twice();
    }
}

public sealed class WakeUpMarenTutorial() : ErrandLesson(nameof(WakeUpMarenTutorial), 1139);
public sealed class ClearBushTutorial() : ErrandLesson(nameof(ClearBushTutorial), 1146);
public sealed class OpenChestTutorial() : ErrandLesson(nameof(OpenChestTutorial), 1141);

public sealed class ClearCrystalTutorial()
    : ErrandLesson(nameof(ClearCrystalTutorial), 1143, "tutorial.step.crystal", buildingWords: TRANSLATION_KEY_RESTORE)
{
    private const string TRANSLATION_KEY_RESTORE = "tutorial.step.monkey.statue.complete";

    protected override WayOut WayOut => WayOut.Cross;
}

public sealed class ClaimSwordTutorial() : ErrandLesson(nameof(ClaimSwordTutorial), 1144, "tutorial.step.grabcompass");
