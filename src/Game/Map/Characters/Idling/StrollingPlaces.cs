using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Characters.Idling;

/// <summary>Where somebody with time to spare may stand: in nobody's way, and not before what the player looks for.</summary>
public sealed class StrollingPlaces
{
    /// <summary>So far from where they were meant to stand somebody finds room beside the others.</summary>
    private const int FarthestRoom = 14;

    /// <summary>Steps up the screen from somebody's feet: they are three high, and clouds hang a little lower than they lie.</summary>
    private const int CellsToClouds = 4;

    /// <summary>Whoever stands there covers what is behind them: upwards on the screen both coordinates grow.</summary>
    private static readonly Vector2I[] Behind = [new(1, 0), new(0, 1), new(1, 1), new(2, 1), new(1, 2), new(2, 2)];

    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly FacesInSight _facesInSight = null!;
    [Inject] private readonly ICharacterMoveManager _characterMoveManager = null!;

    /// <param name="character">Who strolls.</param>
    /// <param name="min">At least so many cells away.</param>
    /// <param name="max">At most.</param>
    /// <param name="mayWade">False: they could stay as well, and don't get their feet wet for nothing.</param>
    /// <param name="canGetAway">False: they are shut in, and it is no use to look again.</param>
    public Vector2I? Find(CharacterModel character, int min, int max, bool mayWade, out bool canGetAway)
    {
        var reachable = FindReachable(character.CellPosition, min, max);
        canGetAway = reachable.Count > 0;
        if (!canGetAway) return null;

        var map = _mapPlacementDataManager.GetActiveMapDataModel()!; // or no cell could be reached
        var targets = FindTargets(character.TemplateName);
        var crowdHere = CrowdAt(character.CellPosition, character, targets);
        var dry = FindDryShod(character.CellPosition, map);
        return reachable
            .Where(cell => (mayWade || dry.Contains(cell)) && !HidesGoal(cell, map) && !MeetsFigure(cell, map) && CanStandAt(cell))
            .Select(cell => (Cell: cell, Crowd: CrowdAt(cell, character, targets)))
            .Where(place => place.Crowd < Crowd.InLine || place.Crowd < crowdHere)
            .OrderBy(place => place.Crowd).ThenBy(place => !dry.Contains(place.Cell)).ThenBy(_ => Chance.Life.Next(0, int.MaxValue))
            .Select(place => (Vector2I?)place.Cell).FirstOrDefault(cell => _facesInSight.IsSeenAt(cell!.Value));
    }

    /// <summary>
    /// Where all good places are taken, two who have time may change theirs. None if nobody near has any, if they stand badly, too, or if
    /// there is water between the two.
    /// </summary>
    public DefaultIdleBehaviour? FindPartner(CharacterModel character, int max)
    {
        var others = _characterManager.Present.Select(person => person.Object.Get<DefaultIdleBehaviour>()).OfType<DefaultIdleBehaviour>()
            .Where(other => other.MayStroll && other.CharacterController.GetModel() is var model && model != character
                && (model.CellPosition - character.CellPosition).ToVector2().Length() is >= Crowds.LeastCompanyCells and var way
                && way <= max && CanStay(model) && IsSeen(model)).ToList();
        if (others.Count == 0 || _mapPlacementDataManager.GetActiveMapDataModel() is not { } map) return null;
        var dry = FindDryShod(character.CellPosition, map);
        others.RemoveAll(other => !dry.Contains(other.CharacterController.GetModel().CellPosition));
        return others.Count == 0 ? null : others[Chance.Life.Next(0, others.Count)];
    }

    /// <summary>
    /// Where somebody stands who has just arrived: there, or as near to that place as the others leave them room. On a small piece of land
    /// they may hide something, but not somebody.
    /// </summary>
    public Vector2I FindRoom(Vector2I wish)
    {
        var places = FindReachable(wish, 0, FarthestRoom).FindAll(CanStandAt);
        if (places.Count == 0) return wish;
        var map = _mapPlacementDataManager.GetActiveMapDataModel()!;
        var targets = FindTargets(null);
        if (places.Contains(wish) && CrowdAt(wish, character: null, targets) == Crowd.None && !MeetsFigure(wish, map)
            && _facesInSight.IsSeenAt(wish)) return wish;
        var best = places.Select(cell => (Cell: cell, Crowd: CrowdAt(cell, character: null, targets))).OrderBy(place =>
            (place.Crowd, MeetsAnything(place.Cell, map), Vector2.DistanceSquared(place.Cell.ToVector2(), wish.ToVector2()))).ToList();
        return best.FirstOrDefault(place => place.Crowd < Crowd.InLine && _facesInSight.IsSeenAt(place.Cell), best[0]).Cell;
    }

    /// <summary>The nearest place where nothing hides somebody who sits: that may be where they are.</summary>
    public Vector2I? FindSeat(CharacterModel character, int max)
    {
        var targets = FindTargets(character.TemplateName);
        return FindReachable(character.CellPosition, 0, max)
            .Where(cell => CanStandAt(cell) && !MeetsFigure(cell, _mapPlacementDataManager.GetActiveMapDataModel()!)
                && CrowdAt(cell, character, targets) < Crowd.InLine)
            .OrderBy(cell => Vector2.DistanceSquared(cell.ToVector2(), character.CellPosition.ToVector2()))
            .Select(cell => (Vector2I?)cell).FirstOrDefault(cell => IsSeatSeenAt(cell!.Value));
    }

    /// <summary>Whoever sits is as low on the screen as the faces of others who stand one or two cells before them.</summary>
    private bool IsSeatSeenAt(Vector2I cell) => _facesInSight.IsSeenAt(cell)
        && _facesInSight.IsSeenAt(cell - Vector2I.One) && _facesInSight.IsSeenAt(cell - Vector2I.One - Vector2I.One);

    /// <summary>False: they had to stop there for their work, in a creek, on a painted tree or in a hedge, and look odd.</summary>
    public bool CanStay(CharacterModel character) =>
        _mapLoadManager.GetActiveMap()?.GroundCollidersController.CanStopAt(character.CellPosition) != false;

    /// <summary>Neither a thing nor somebody hides their face.</summary>
    public bool IsSeen(CharacterModel character) =>
        _mapLoadManager.GetActiveMap() == null || (_facesInSight.IsSeenAt(character.CellPosition) && !IsBehindSomebody(character));

    /// <summary>Of two who stand in one place, the one who came later.</summary>
    public bool IsBehindSomebody(CharacterModel character)
    {
        var isLater = false;
        foreach (var person in _characterManager.Present)
        {
            var other = person.GetModel();
            if (other == character)
            {
                isLater = true;
                continue;
            }

            var way = other.CellPosition - character.CellPosition;
            var isInFront = way.X + way.Y < 0 || (way.X + way.Y == 0 && !isLater);
            if (isInFront && !person.MoveController.IsMoving() && Crowds.Of(way) >= Crowd.InLine) return true;
        }

        return false;
    }

    /// <summary>Where those will stand who have something to do.</summary>
    private List<Vector2I> FindTargets(string? except) => [.. _characterMoveManager.GetTargetsOfOthers(except)];

    private bool CanStandAt(Vector2I cell) => !IsInFog(cell) && _mapLoadManager.GetActiveMap()!.GroundCollidersController.CanStopAt(cell);

    private List<Vector2I> FindReachable(Vector2I from, int min, int max)
    {
        if (_mapPlacementDataManager.GetActiveMapDataModel()?.MapDefinitionsRawData is not { } map) return [];
        var reachable = _navigationManager.GetNavigationPositions(map.Index, NavigationGroupType.Reachable, allowDirtiedMap: false);
        return [.. new DistancedRegionIterator(from, min, max, map.MapRect).Where(reachable.Contains)];
    }

    /// <summary>Where they get without wading, over stones and bridges too.</summary>
    private HashSet<Vector2I> FindDryShod(Vector2I from, UnifiedMapDataModel map)
    {
        var ground = _mapLoadManager.GetActiveMap()!.GroundCollidersController;
        var reachable = _navigationManager.GetNavigationPositions(map.MapDefinitionsRawData.Index, NavigationGroupType.Reachable,
            allowDirtiedMap: false);
        var (found, next) = (new HashSet<Vector2I> { from }, new Queue<Vector2I>([from]));
        while (next.TryDequeue(out var cell))
        {
            foreach (var side in MapConstants.NeighbourOffsetstFour)
                if (reachable.Contains(cell + side) && !ground.IsWet(cell + side) && found.Add(cell + side)) next.Enqueue(cell + side);
        }

        return found;
    }

    /// <summary>How near others are, or will be.</summary>
    /// <param name="cell">Where they could stand.</param>
    /// <param name="character">Nobody if they aren't there yet.</param>
    /// <param name="targets">Where others will be.</param>
    private Crowd CrowdAt(Vector2I cell, CharacterModel? character, List<Vector2I> targets)
    {
        var crowd = Crowd.None;
        foreach (var target in targets) crowd = Worse(crowd, Crowds.Of(target - cell));
        for (var i = 0; i < _characterManager.Present.Count; i++) // asked for hundreds of cells
        {
            var other = _characterManager.Present[i].GetModel();
            if (other != character) crowd = Worse(crowd, Crowds.Of(other.CellPosition - cell));
        }

        return crowd;

        static Crowd Worse(Crowd a, Crowd b) => a > b ? a : b;
    }

    /// <summary>They would stand before something that can be touched.</summary>
    private bool MeetsAnything(Vector2I cell, UnifiedMapDataModel map)
    {
        foreach (var offset in Behind)
        {
            if (map.MapItemDefinitionsByRectPositions.ContainsKey(cell + offset)) return true;
        }

        return MeetsFigure(cell, map);
    }

    /// <summary>They and an animal, or what the player has put on a stand, would be inside each other.</summary>
    private bool MeetsFigure(Vector2I cell, UnifiedMapDataModel map)
    {
        foreach (var offset in Behind)
        {
            if (IsFigure(cell + offset)) return true;
        }

        return IsFigure(cell - new Vector2I(1, 0)) || IsFigure(cell - new Vector2I(0, 1)) || IsFigure(cell - Vector2I.One);

        bool IsFigure(Vector2I place) => map.MapItemDefinitionsByRectPositions.TryGetValue(place, out var item)
            && (item.ItemType.IsEncounter() || (item.ItemType.IsDecorationSlot() && IsDecorated(place)));
    }

    /// <summary>An empty stand has only its own outline.</summary>
    private bool IsDecorated(Vector2I stand) => _mapLoadManager.ItemAt(stand) is { Colliders.Count: > 1 };

    /// <summary>From head to foot, or only their cap.</summary>
    private bool IsInFog(Vector2I cell)
    {
        for (var up = 0; up <= CellsToClouds; up++)
        {
            if (_cloudManager.IsCovered(cell + (Vector2I.One * up))) return true;
        }

        return false;
    }

    private static bool HidesGoal(Vector2I cell, UnifiedMapDataModel map)
    {
        foreach (var offset in Behind)
        {
            if (map.MapItemDefinitionsByRectPositions.TryGetValue(cell + offset, out var item)
                && (item.IsEssential || item.ItemType.IsBuilding())) return true;
        }

        return false;
    }
}
