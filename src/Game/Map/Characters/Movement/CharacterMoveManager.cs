/*
 * Takes orders to walk, holds each until the navigation of the active map is calculated, then
 * finds a path and hands it to the character's move controller. A waiting order lives in _routines
 * and as a planned target in _targets; once the walk starts, the signals of the controllers keep
 * its target up to date. Targets count as occupied when a cell is chosen, so two people don't head
 * for the same place. The same search for a free cell serves work on an item and stepping aside
 * when one is laid under somebody.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Characters.Movement;

/// <inheritdoc cref="ICharacterMoveManager"/>
public sealed class CharacterMoveManager : Component, ICharacterMoveManager
{
    /// <summary>The nearest cells beside an item. Nobody walks round a house only to have room.</summary>
    private const int PlacesToChooseFrom = 6;

    /// <summary>So many more cells somebody walks to keep their feet dry: in a hurry or sent by the player, and at their ease.</summary>
    private const int LongestDetour = 40;
    private const int LongestStroll = 120;

    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly CharacterManager _characterManager = null!;
    [Inject] private readonly CharacterInfoManager _characterInfoManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly Dictionary<string, StringLockBin> _lockBins = new(StringComparer.Ordinal);
    /// <summary>
    /// Only orders that still wait for the navigation. An entry is gone before its walk begins, so
    /// a walk under way is never found here.
    /// </summary>
    private readonly Dictionary<string, Routine> _routines = new(StringComparer.Ordinal);
    private readonly MoveTargets _targets = new();
    /// <summary>
    /// Where FindNext begins in the list of all characters, so that taps on the ground are answered
    /// in turn.
    /// </summary>
    private int _activeCharacterIndex;

    public Vector2I SelectPositionForMapItem(MapItem mapItem, CharacterController character) =>
        SelectPositionBeside(mapItem.Definition, character);

    public void MoveSomeoneToCell(Vector2I targetCell, Action? onComplete)
    {
        if (_targets.IsTaken(targetCell) || _characterManager.HasCharacter(targetCell)) return;
        var characters = _characterManager.GetAllCharacters();
        // Whoever stands still is asked first, and only if there is nobody, those who are walking
        // and would have to turn round.
        if ((FindNext(characters, mayBeMoving: false) ?? FindNext(characters, mayBeMoving: true)) is not { } character) return;

        MoveCharacter(character, targetCell, teleport: false, isUserMove: true, run: false, closeBubble: true, () =>
        {
            // The turn passes on when the order calls back, also for a cell that can't be reached,
            // but not when it is stopped. After index 2 of 3 comes 0. Max keeps the division valid
            // if everybody has left meanwhile.
            _activeCharacterIndex = (_activeCharacterIndex + 1) % Math.Max(1, _characterManager.GetAllCharacters().Count);
            onComplete?.Invoke();
        });
    }

    public void MoveCharacter(
        CharacterController character, Vector2I targetCell, bool teleport, bool isUserMove, bool run, bool closeBubble, Action? onComplete)
    {
        var name = character.GetModel().TemplateName;
        // Drops only an order that still waits. A walk under way goes on until Move replaces it,
        // so nobody halts while the navigation is calculated.
        StopRoutine(character.GetModel());
        // Planned before the routine starts, because the routine forgets the plan itself and may
        // get that far at once.
        _targets.Plan(name, targetCell);
        var routine = StartRoutine(MoveWhenReady());
        // A routine that is already over has had its chance to remove its entry; stored now, it
        // would look like an order still waiting.
        if (routine.IsRunning) _routines[name] = routine;

        IEnumerator MoveWhenReady()
        {
            yield return _navigationManager.GetCalculationWaiter(ActiveMapIndex, NavigationGroupType.Reachable);
            // Has to go before Move, which calls StopRoutine and would otherwise stop this very
            // routine and report its order as dropped.
            _routines.Remove(name);
            _targets.Forget(name);
            // They may have vanished during the wait. Then nobody is called back.
            if (character.IsAlive()) Move(character, targetCell, teleport, isUserMove, run, closeBubble, onComplete);
        }
    }

    /// <summary>
    /// An order may be waiting while an older walk is still under way, so both are ended. The first
    /// is reported as dropped, the second as canceled.
    /// </summary>
    public void StopCharacter(CharacterController character)
    {
        StopRoutine(character.GetModel());
        character.MoveController.StopMoveSequence();
    }

    public IEnumerable<Vector2I> GetTargetsOfOthers(string? templateName) => _targets.OfOthers(templateName);

    public void LockCharacterMove(string templateName, string lockName) => _lockBins.GetOrCreate(templateName).Add(lockName);
    public void UnlockCharacterMove(string templateName, string lockName) => _lockBins.GetValueOrDefault(templateName)?.Remove(lockName);
    public bool HasMoveLock(string templateName) => _lockBins.GetValueOrDefault(templateName)?.IsLocked() ?? false;

    /// <summary>They don't listen to taps on the ground now, or never do.</summary>
    public bool IsCharacterMoveLocked(string templateName) =>
        _characterInfoManager.GetInfo(templateName).Preferences.Count == 0 || HasMoveLock(templateName);

    /// <summary>
    /// The targets of walks under way are known only through these signals. A move controller that
    /// doesn't fire them leaves its target free for others to choose.
    /// </summary>
    protected override void OnEnable()
    {
        Listen<CharacterMoveStartedSignal>(OnMoveStarted);
        Listen<CharacterMoveEndedSignal>(OnMoveEnded);
        Listen<CharacterMoveCanceledSignal>(OnMoveCanceled);
        Listen<CharacterDespawnedSignal>(OnDespawned);
        Listen<MapItemDataAddedSignal>(signal => StepAsideFor(signal.MapItemDefinition));
    }

    private string ActiveMapIndex =>
        _mapLoadManager.GetActiveMapIndex() ?? throw new InvalidOperationException("Nobody can walk while no map is active");

    private void Move(
        CharacterController character, Vector2I targetCell, bool teleport, bool isUserMove, bool run, bool closeBubble, Action? onComplete)
    {
        var model = character.GetModel();
        // Compares with the cell entered last, so somebody in mid-walk can match. Their walk isn't
        // stopped, and no signal is fired.
        if (model.CellPosition == targetCell)
        {
            onComplete?.Invoke();
            return;
        }

        // Calls back as if they had arrived, so that whoever waits can go on. Callers who care
        // have to check the position themselves.
        if (!IsReachable(targetCell))
        {
            LogUnreachable("Target cell not reachable", targetCell);
            onComplete?.Invoke();
            return;
        }

        // Comes before the path is looked for, since the path begins at the cell of the model.
        if (!IsReachable(model.CellPosition)) BringBack(character);
        // The cancel signal removes the old target. Fired after the new start, it would remove the
        // new target instead.
        character.MoveController.StopMoveSequence();
        if (closeBubble) _signalBus.Fire(new CharacterCloseBubbleSignal(model.TemplateName));
        var path = FindPath(model.CellPosition, targetCell, run || isUserMove ? LongestDetour : LongestStroll);
        // If the path has fewer than two cells, CharacterMoveController calls back within this
        // call. Nobody is moving afterwards, and an order given in that callback is left to wait.
        character.MoveController.StartMoveSequence(path, teleport, isUserMove, run, onComplete);
        // Whoever has just lost them to this order may have had another one for them at once.
        if (character.MoveController.IsMoving()) StopRoutine(model);
    }

    /// <summary>Over the stones rather than through the water, unless they are too far away.</summary>
    private NavigationPath FindPath(Vector2I from, Vector2I to, int longestDetour)
    {
        var shortest = _navigationManager.GetPath(ActiveMapIndex, from, to, NavigationGroupType.Reachable, allowDirtiedMap: false);
        var ground = _mapLoadManager.GetActiveMap()!.GroundCollidersController;
        if (!shortest.Cells.Exists(ground.IsWet)) return shortest;

        // Both ends stay in the set even when wet; otherwise nobody could leave the water or be
        // sent into it.
        var dry = _navigationManager.GetNavigationPositions(ActiveMapIndex, NavigationGroupType.Reachable, allowDirtiedMap: false)
            .Where(cell => cell == from || cell == to || !ground.IsWet(cell)).ToHashSet();
        // A shortest path of 12 cells lets a player's order take up to 52 steps, a stroll up to
        // 132. If the search finds nothing within that, they wade.
        var detour = new Pathfinder(dry, allowDiagonalMove: true) { MostSteps = shortest.GetLength() + longestDetour }.Find(from, to);
        return detour.GetLength() > 0 ? detour : shortest;
    }

    private bool IsReachable(Vector2I cell) =>
        _navigationManager.IsCellInNavGroup(ActiveMapIndex, cell, NavigationGroupType.Reachable, allowDirtiedMap: false);

    /// <summary>Somebody stands where nobody can: they find themselves where every walk begins.</summary>
    private void BringBack(CharacterController character)
    {
        var model = character.GetModel();
        LogUnreachable("Character in not reachable cell", model.CellPosition);
        Put(character, _mapPlacementDataManager.GetMapDataModel(ActiveMapIndex)!.MapDefinitionsRawData.GridPivot);
    }

    private Vector2I SelectPositionBeside(MapItemDefinition item, CharacterController character)
    {
        var (map, rect) = (item.MapIndex, item.Rect);
        var model = character.GetModel();
        var ground = _mapLoadManager.GetActiveMap()!.GroundCollidersController;
        // A changed map that isn't recalculated yet is accepted here, unlike in IsReachable.
        var sides = _navigationManager.GetNeighboursInNavGroup(map, rect, NavigationGroupType.Reachable, allowDirtiedMap: true);
        // Dry corners are added only when none of the sides is a place to stop at. Cells to stop
        // at come first, then those without clouds, then the nearest.
        var beside = sides.Concat(sides.Exists(ground.CanStopAt) ? [] : FindDryCorners())
            .OrderByDescending(ground.CanStopAt).ThenBy(_cloudManager.IsCovered)
                .ThenBy(cell => Vector2.Distance(cell.ToVector2(), model.CellPosition.ToVector2())).ToList();
        var free = beside.FindAll(IsFree);
        // Looks for one with some space around it among the first six. If all six are crowded,
        // covered or no place to stop, the very first is taken anyway; a seventh isn't considered.
        if (free.Count > 0)
            return free.Take(PlacesToChooseFrom)
                .FirstOrDefault(cell => !IsCrowded(cell) && !_cloudManager.IsCovered(cell) && ground.CanStopAt(cell), free[0]);

        // Everything beside the item is taken: the neighbours of those cells are tried in the same
        // order of preference, and the first free one that can be reached wins.
        foreach (var cell in beside)
        {
            foreach (var near in new PositionNeighbourIterator(cell, includeDiagonal: true))
            {
                if (IsFree(near) && _navigationManager.IsCellInNavGroup(map, near, NavigationGroupType.Reachable, allowDirtiedMap: true))
                    return near;
            }
        }

        return model.CellPosition;

        IEnumerable<Vector2I> FindDryCorners() => new RectIntNeighbourIterator(rect, includeDiagonal: true).Except(sides)
            .Where(cell => ground.CanStopAt(cell)
                && _navigationManager.IsCellInNavGroup(map, cell, NavigationGroupType.Reachable, allowDirtiedMap: true));

        // Where somebody else will stand in a moment there is no room either.
        bool IsFree(Vector2I cell) =>
            !rect.Contains(cell)
            && !_characterManager.Present.Any(other => other != character && other.GetModel().CellPosition == cell)
            && !_targets.IsTaken(cell, exceptBy: model.TemplateName);

        // Counts both where others stand and where they are going. Crowd.Near itself is still
        // acceptable, only more than that is too close.
        bool IsCrowded(Vector2I cell) =>
            _characterManager.Present.Any(other => other != character && Crowds.Of(other.GetModel().CellPosition - cell) > Crowd.Near)
            || _targets.OfOthers(model.TemplateName).Any(target => Crowds.Of(target - cell) > Crowd.Near);
    }

    /// <summary>Whoever stands where the player lays a bed is beside it afterwards. Who only crosses it walks on.</summary>
    private void StepAsideFor(MapItemDefinition item)
    {
        if (item.MapIndex != _mapLoadManager.GetActiveMapIndex()) return;
        foreach (var character in _characterManager.Present)
        {
            // Somebody walking is left alone, since their position changes anyway. If their walk
            // ends on the item, OnMoveEnded calls this again.
            if (item.Rect.Contains(character.GetModel().CellPosition) && !character.MoveController.IsMoving())
                Put(character, SelectPositionBeside(item, character));
        }
    }

    /// <summary>
    /// Moves them without a walk, so no start or arrival is reported. Model and figure are both
    /// changed before the signal, so that listeners find them in agreement.
    /// </summary>
    private void Put(CharacterController character, Vector2I cell)
    {
        var model = character.GetModel();
        model.CellPosition = cell;
        character.Transform.Position = CellPlaces.CenterOf(cell);
        _signalBus.Fire(new CharacterModelPositionChangedSignal(model));
    }

    private CharacterController? FindNext(List<CharacterController> characters, bool mayBeMoving)
    {
        for (var i = 0; i < characters.Count; i++)
        {
            // With 3 characters and index 2 the order is 2, 0, 1. The remainder also brings an
            // index back into range when the list has become shorter, and an empty list never gets
            // here.
            var index = (i + _activeCharacterIndex) % characters.Count;
            var character = characters[index];
            if ((!mayBeMoving && character.MoveController.IsMoving()) || IsCharacterMoveLocked(character.GetModel().TemplateName)) continue;
            _activeCharacterIndex = index;
            return character;
        }

        return null;
    }

    /// <summary>They were about to set out, and whoever has sent them waits for them.</summary>
    private void StopRoutine(CharacterModel model)
    {
        // Without a waiting order nothing is reported. Routine and plan are both gone before the
        // signal, so a listener may give a new order at once without losing it.
        if (!_routines.Remove(model.TemplateName, out var routine)) return;
        routine.Stop();
        if (_targets.Forget(model.TemplateName) is { } target) _signalBus.Fire(new CharacterMoveDroppedSignal(model, target));
    }

    private void OnMoveStarted(CharacterMoveStartedSignal signal) => _targets.Start(signal.CharacterModel.TemplateName, signal.Path);

    private void OnMoveEnded(CharacterMoveEndedSignal signal)
    {
        var (model, map) = (signal.CharacterModel, _mapPlacementDataManager.GetActiveMapDataModel());
        _targets.End(model.TemplateName);
        // An item on a cell that can still be walked on leaves them where they are. StepAsideFor
        // passes over people who are moving, which works here because the controller clears its
        // sequence before it reports the arrival.
        if (map?.MapItemDefinitionsByRectPositions.GetValueOrDefault(model.CellPosition) is { } item && !IsReachable(model.CellPosition))
            StepAsideFor(item); // it was laid there while they were on their way
    }

    private void OnMoveCanceled(CharacterMoveCanceledSignal signal) => _targets.End(signal.CharacterModel.TemplateName);
    /// <summary>
    /// Ends the wait for somebody who is gone, and frees the cell planned for them.
    /// </summary>
    private void OnDespawned(CharacterDespawnedSignal signal) => StopRoutine(signal.CharacterModel);

    private static void LogUnreachable(string message, Vector2I cell) => LogManager.sendLogEvent(
        message, LogPriority.NORMAL, nameof(CharacterMoveManager), nameof(MoveCharacter),
        new Dictionary<string, object?>
        {
            ["x"] = cell.X.ToString(CultureInfo.InvariantCulture),
            ["y"] = cell.Y.ToString(CultureInfo.InvariantCulture),
        });
}
