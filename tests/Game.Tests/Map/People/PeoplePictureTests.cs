/*
 * Draws three people, a tree and fog in one picture, to show that sorting puts people before or
 * behind things and the fog above them all.
 */
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Tests.Map.People;

public class PeoplePictureTests
{
    [Fact]
    public void People_stand_between_things_and_fog_lies_over_all_of_them()
    {
        // -85 is -5 - 80, the value PeopleOnIsland gives the cell under the tree. Maren's cell has
        // -82 and Arlen's -87, so the tree sorts between them.
        var island = new SmallIsland("Base").With(MapItemType.Tree, "Pine", 5, 80, tree => tree.BaseSortingValue = -85);
        var map = island.Definitions;
        (map.MapRect, map.CloudRect, map.GridPivot) = (new(-12, 60, 50, 44), new(-12, 60, 50, 44), new(4, 79));
        var beach = new RectI(2, 74, 5, 12);
        foreach (var cell in map.MapRect)
        {
            if (!beach.Contains(cell)) island.WithMeta(MetaType.NavigationBlock, cell.X, cell.Y);
        }

        // Reaches two cells beyond the beach on every side, so the fog begins outside the ground
        // people can walk on.
        map.VisibilityGroups.Add(new(1, [.. Cells(new(0, 72, 9, 16))], [map.GridPivot]));
        using var game = new PeopleOnIsland(island, new(480, 270));
        game.Game.LookAt(6, 79, zoom: 5);
        game.Spawn("Maren", 4, 78);
        game.Spawn("Arlen", 6, 81);
        game.Get<CharacterAnimationManager>().PlayWorkAnimation(game.Spawn("Tobo", 5, 76), MapItemType.Tree, null);
        game.Loop.Frames(12);

        game.Loop.Picture("people-and-fog");
    }

    private static IEnumerable<Vector2I> Cells(RectI rect)
    {
        foreach (var cell in rect) yield return cell;
    }
}
