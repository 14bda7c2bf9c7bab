using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Characters.LastStates;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Expeditions.Voyages;

/// <summary>Puts people and camera where they belong on a map that has just been loaded.</summary>
public sealed class ExpeditionArrival
{
    private const float SpawnCheckSeconds = 7.5f;

    /// <summary>For the first island, which has no first view: people are as tall as in the pictures by which it was planned.</summary>
    private const float ZoomOnCharacter = 0.06f;

    private const float CenterZoom = 0.5f;

    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly ICharacterLastStateManager _characterLastStateManager = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject(Optional = true)] private readonly StrollingPlaces? _strollingPlaces = null;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly ICameraLastStateManager _cameraLastStateManager = null!;
    [Inject] private readonly IUserManager _userManager = null!;
    [Inject(Optional = true)] private readonly ICutscenePlayQueue? _cutscenePlayQueue = null;
    [Inject] private readonly FirstView _firstView = null!;
    [Inject(Optional = true)] private readonly StoryAhead? _storyAhead = null;
    [Inject(Optional = true)] private readonly MapDescriptorCinematic? _titleCard = null;

    private Routine? _spawnChecker;

    /// <summary>Everybody who was there stands there again, one after the other, and nobody inside another.</summary>
    public IEnumerator SpawnCharacters(string mapIndex)
    {
        if (string.IsNullOrEmpty(mapIndex)) yield break;
        foreach (var state in _characterLastStateManager.GetCharacterLastStatesOfMap(mapIndex).ToList())
        {
            var isReachable =
                _navigationManager.IsCellInNavGroup(mapIndex, state.LastPosition, NavigationGroupType.Reachable, allowDirtiedMap: false);
            var place = isReachable ? state.LastPosition : GridPivot;
            yield return new WaitForCallback(done => _characterManager.SpawnCharacter(
                new(state.TemplateName, _strollingPlaces?.FindRoom(place) ?? place, state.Rotation), _ => done()));
        }

        yield return null;
    }

    /// <summary>
    /// What the island wants to show first, if that was asked for; else where the player looked last. If there is nothing to see: again
    /// what the island wants to show first, or the first of those on it.
    /// </summary>
    public void SetCamera(string mapIndex)
    {
        var first = _mapLoadManager.GetActiveMap()!.MapDefinitions.FirstView;
        var isFirstAskedFor = _firstView.IsAskedFor && first != null;
        _firstView.IsAskedFor = false;
        if (!isFirstAskedFor && FindLastView(mapIndex) is { } last) _cameraController.SetFromLastState(last);
        else if (first is { } view)
        {
            _cameraController.SetPositionAndZoom(view.Cell, view.Zoom);
            if (!isFirstAskedFor) _titleCard?.ShowPicture();
        }
        else if (_characterManager.GetAllCharacters() is [var somebody, ..])
            _cameraController.SetPositionAndZoom(_firstView.Near(somebody.GetModel().CellPosition), ZoomOnCharacter);
        else _cameraController.SetPositionAndZoom(GridPivot, CenterZoom);
    }

    /// <summary>If the server wants it: brings the party to an island on which none of them is, but not to home or the first one.</summary>
    public void WatchSpawn()
    {
        _spawnChecker?.Stop();
        if (ExpeditionKeys.IsSpawnFallbackOn(_userManager) && !_mapLoadManager.IsActiveMapBase())
            _spawnChecker = Routine.Start(CheckSpawn());
    }

    /// <summary>
    /// Where the player looked last. None if that was nowhere, the open sea, or after the story fog that nothing opens any more or the
    /// woods at home.
    /// </summary>
    private CameraLastState? FindLastView(string mapIndex)
    {
        if (_cameraLastStateManager.GetCameraLastState(mapIndex) is not { } last || _firstView.IsAtSea(last.LastPosition)) return null;
        if (_storyAhead?.IsFogWeather(mapIndex) != true) return last;
        var isInWoods = MapTypeHelper.IsBaseMap(mapIndex) && _firstView.IsInWilds(last.LastPosition);
        return isInWoods || _firstView.IsAtFog(last.LastPosition) ? null : last;
    }

    private Vector2I GridPivot => _mapLoadManager.GetActiveMap()!.MapDefinitions.GridPivot;

    private IEnumerator CheckSpawn()
    {
        var mapIndex = _mapLoadManager.GetActiveMapIndex()!;
        yield return Wait.Seconds(SpawnCheckSeconds);
        // The scene that brings them begins when the player has read the name of the island, which may take them a while.
        while (_cutscenePlayQueue is { IsIdle: false }) yield return null;
        if (_mapLoadManager.GetActiveMapIndex() != mapIndex || MapTypeHelper.IsTutorialMap(mapIndex)) yield break;
        var party = ICharacterManager.MainCharacterList;
        if (_characterLastStateManager.GetCharacterLastStatesOfMap(mapIndex).Any(state => party.Contains(state.TemplateName))) yield break;

        LogManager.sendLogErrorEvent(
            "Character spawn failed", LogPriority.NORMAL, nameof(MainExpeditionManager), nameof(SpawnCharacters),
            new Dictionary<string, object?> { ["MapIndex"] = mapIndex }, lineNumber: 610); // by which the log knows it
        foreach (var name in party) _characterLastStateManager.Push(new CharacterLastStateCommit(mapIndex, new(name, GridPivot, 0)));
        yield return SpawnCharacters(mapIndex);
    }
}
