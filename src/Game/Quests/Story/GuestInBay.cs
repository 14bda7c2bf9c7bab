/*
 * Moors a rowing boat on the active map while the story expects its guest. Each of three signals
 * leads to Moor, which does nothing if a boat is already there, so they may come in any order and
 * repeatedly. The boat hangs below the map's transform and is destroyed once the map starts to
 * unload.
 */
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Quests.Story;

/// <summary>Whoever reads of a rowing boat in the bay finds it there.</summary>
public sealed class GuestInBay : Component
{
    private const string Picture = "boat-rowing";

    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly MapItemTemplateManager _templateManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;

    private SceneObject? _boat;

    protected override void OnEnable()
    {
        // Once destroyed, the boat no longer counts as alive, and Moor can place a new one on the
        // next map.
        Listen<MapUnloadingStartedSignal>(() => _boat.Alive()?.Destroy());
        Listen<ExpeditionChangedSignal>(Moor);
        Listen<MainSceneReadySignal>(Moor);
        Listen<StoryQuestActivatedSignal>(Moor);
    }

    /// <summary>It stays until the player comes back: nobody sees it vanish.</summary>
    private void Moor()
    {
        if (_boat.IsAlive() || _mapLoadManager.GetActiveMap() is not { } map) return;
        if (_mapInfoManager.GetMapInfo(map.MapDefinitions.Index)?.GuestBoat is not { } guest || !IsExpected(guest)) return;
        _boat = new SceneObject(nameof(GuestBoat));
        _boat.Transform.SetParent(map.Transform, keepWorld: false);
        // The guest's Y is a place on the ground, so it becomes Z.
        _boat.Transform.Position = new(guest.X, 0, guest.Y);
        _boat.Transform.Rotation = MapConstants.CameraLookRotation;
        _boat.AddFloatingPicture(Picture, _templateManager);
    }

    /// <summary>
    /// With 5 as the quest it comes for and 8 as the one it leaves after, it is expected from
    /// reaching 5 until 8 is finished.
    /// </summary>
    private bool IsExpected(GuestBoat guest) => !_storyQuestManager.IsFinished(guest.LeavesAfterQuest)
        && _storyQuestManager.IsReached(guest.ComesForQuest);
}
