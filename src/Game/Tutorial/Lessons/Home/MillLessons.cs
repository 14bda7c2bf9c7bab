namespace BrindleCove.Game.Tutorial.Lessons.Home;

/// <summary>Mend the mill. The map stays locked until it is shown how to work with it.</summary>
public sealed class WatermillRestorationTutorial()
    : ErrandLesson(nameof(WatermillRestorationTutorial), 13, buildingWords: "tutorial.step.restoration.watermill.complete")
{
    private const float LongestWait = 15;

    public override WayOut WayOut => WayOut.Cross;

    protected override void OnLearned()
    {
        LockMapItems();
        HandOver(LessonHandover.LockedMapAtTheMill, AllMapItems);
        Tween.Delay(LongestWait, () => EndHandover(LessonHandover.LockedMapAtTheMill)).Unscaled(); // should nobody take it over
    }
}

public sealed class ProductionTutorial() : MillLesson(nameof(ProductionTutorial), 24);
