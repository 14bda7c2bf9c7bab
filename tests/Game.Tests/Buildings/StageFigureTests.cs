/*
 * Checks that of two stage transitions requested back to back only the second reports its end, and
 * that both figures are switched off afterwards.
 */
using BrindleCove.Game.Buildings.Restoration.Ruins;

namespace BrindleCove.Game.Tests.Buildings;

public sealed class StageFigureTests
{
    [Fact]
    public void A_figure_makes_way_for_that_of_the_next_stage()
    {
        using var loop = TestLoop.Start();
        var building = new SceneObject("Mill").Add<StageSkeletonTransitionController>();
        for (var i = 0; i < 2; i++)
            building.SkeletonList.Add(new SceneObject("Figure", new SceneObject("Stage", building.Transform).Transform).Add<Rig>());
        building.Init();
        var reached = new List<int>();
        // No frame passes between the calls, so stage 2 overtakes stage 1, whose callback must not
        // come: reached is [2], not [1, 2].
        foreach (var stage in (int[])[1, 2]) building.PlayTransitionSkeleton(stage, () => reached.Add(stage));
        loop.Frames(3);
        Assert.Equal([2], reached);
        Assert.All(building.SkeletonList, figure => Assert.False(figure.Object.ActiveSelf));
    }
}
