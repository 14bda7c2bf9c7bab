/*
 * Sends characters near a barrel to free cells farther away from it. StepBack takes them one after
 * another, skips those who are far enough, busy or settled, and ranks the cells around each of the
 * others. A chosen cell counts as taken at once, so the next person keeps clear of it. Whoever
 * finds nothing farther from the barrel than their own cell stays.
 */
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.PowerUps.Blast;

/// <summary>People near a burning fuse run a few steps back. Whoever is busy or has a place of their own stays there.</summary>
public sealed class Bystanders
{
    /// <summary>In cells. Whoever is so far away doesn't run.</summary>
    private const int SafeDistance = 5;
    private const int LongestRun = 7;
    /// <summary>
    /// Diagonal neighbours are 1.41 cells apart and so too close; two cells apart will do.
    /// </summary>
    private const float CompanyCells = 1.5f;

    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly ICharacterMoveManager _characterMoveManager = null!;
    [Inject] private readonly IMapItemRemoveManager _mapItemRemoveManager = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    public void StepBack(Vector2I barrel)
    {
        if (_mapLoadManager.GetActiveMap() is not { } map) return;
        var reachable =
            _navigationManager.GetNavigationPositions(map.MapDefinitions.Index, NavigationGroupType.Reachable, allowDirtiedMap: false);
        var people = _characterManager.GetAllCharacters();
        // Where everybody stood at the start. Cells aren't taken out when somebody leaves, and a
        // person's own is among them, so nobody's refuge is right beside them.
        var taken = people.ConvertAll(person => person.GetModel().CellPosition);
        foreach (var person in people)
        {
            var here = person.GetModel().CellPosition;
            if (Distance(here, barrel) >= SafeDistance || _mapItemRemoveManager.IsBusy(person)
                || person.Object.Get<DefaultIdleBehaviour>() is { IsSettled: true }) continue;
            // From five cells on all distances count the same; then a way that doesn't lead past
            // the barrel wins, then the shortest. With the barrel at 0, 0 and somebody at 2, 0,
            // the cell 5, 0 beats -5, 0, which is as far off but behind the barrel. The cast makes
            // "none found" null instead of the cell 0, 0.
            var refuge = Around(here).Where(cell => reachable.Contains(cell) && map.GroundCollidersController.CanStopAt(cell)
                && !taken.Exists(other => Distance(other, cell) < CompanyCells))
                .OrderByDescending(cell => Math.Min(Distance(cell, barrel), SafeDistance)).ThenBy(cell => LeadsPast(barrel, here, cell))
                    .ThenBy(cell => Distance(cell, here))
                .Cast<Vector2I?>().FirstOrDefault();
            if (refuge is not { } place || Distance(place, barrel) <= Distance(here, barrel)) continue;
            taken.Add(place);
            _characterMoveManager.MoveCharacter(
                person, place, teleport: false, isUserMove: false, run: true, closeBubble: true, onComplete: null);
        }
    }

    private static IEnumerable<Vector2I> Around(Vector2I cell)
    {
        for (var x = -LongestRun; x <= LongestRun; x++)
            for (var y = -LongestRun; y <= LongestRun; y++) yield return new(cell.X + x, cell.Y + y);
    }

    /// <summary>They would first run towards the barrel.</summary>
    private static bool LeadsPast(Vector2I barrel, Vector2I from, Vector2I to) =>
        Vector2.Dot((to - from).ToVector2(), (from - barrel).ToVector2()) < 0;

    private static float Distance(Vector2I a, Vector2I b) => (a - b).ToVector2().Length();
}
