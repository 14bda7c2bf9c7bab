using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes.Queue;

namespace BrindleCove.Game.Story.Night;

/// <summary>
/// The boats that came with the last light. In the morning each sails on to her berth, and there they lie whenever one comes back.
/// </summary>
public sealed class HarbourBoats : Component
{
    private const float SecondsToBerth = 16;

    private static readonly string[] Pictures = ["cutter", "cutter-2", "cutter-3"];

    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly MapItemTemplateManager _templateManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly UntoldScenes _untoldScenes = null!;

    private SceneObject _harbour = null!; // made by OnCreate

    /// <summary>A boat that waits for her course.</summary>
    public NightBoat Launch(Transform place)
    {
        var name = Pictures[place.Children.Count % Pictures.Length];
        var boat = new SceneObject(nameof(NightBoat), place);
        boat.AddFloatingPicture(name, _templateManager);
        return boat.Add<NightBoat>();
    }

    /// <summary>Empties the harbour for those that come now.</summary>
    /// <returns>What is below it stays when the night ends.</returns>
    public Transform MakeRoom()
    {
        _harbour.Destroy();
        _harbour = new("Harbour", Transform);
        return _harbour.Transform;
    }

    protected override void OnCreate() => _harbour = new("Harbour", Transform);

    protected override void OnEnable()
    {
        Listen<MapUnloadingStartedSignal>(() => MakeRoom());
        Listen<ExpeditionChangedSignal>(OnArrived);
        Listen<MainSceneReadySignal>(OnArrived);
        Listen<NightSignal>(signal =>
        {
            if (!signal.IsNight) Moor(SecondsToBerth);
        });
    }

    private Fleet? FleetHere => _mapInfoManager.GetMapInfo(_mapLoadManager.GetActiveMapIndex() ?? "")?.Fleet;

    /// <summary>Whoever has closed the game in the scene that brings the boats sees it again, and them for the first time.</summary>
    private void OnArrived()
    {
        if (FleetHere is not { } fleet || !_untoldScenes.HasAnyOf(fleet.ComesWithQuest)) Moor(seconds: 0);
    }

    private void Moor(float seconds)
    {
        if (FleetHere is not { } fleet)
        {
            MakeRoom();
            return;
        }

        // Those that a scene has just brought stay in any case: designers play it without its quest.
        var harbour = _harbour.Transform;
        if (harbour.Children.Count == 0 && !_storyQuestManager.IsFinished(fleet.ComesWithQuest)) return;

        // Whoever skips the scene, or comes back later, finds them there.
        foreach (var berth in fleet.Berths.Skip(harbour.Children.Count)) Launch(harbour).Transform.Position = CellPlaces.CenterOf(berth);
        foreach (var (boat, berth) in harbour.Children.Zip(fleet.Berths))
            boat.Object.Get<NightBoat>()!.MakeFor(CellPlaces.CenterOf(berth), seconds);
    }
}
