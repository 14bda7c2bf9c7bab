/*
 * Takes the place of the clouds while scenes are written: every question about a cell is answered
 * as if it lay in the open, and nothing is drawn. Methods that would animate call their callbacks
 * at once, so that whoever waits for the end goes on. Only BuildCloudPositions changes anything,
 * namely the model of the active map.
 */
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>No fog at all.</summary>
public sealed class CutsceneEditorCloudManager : ICloudManager
{
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;

    public IReadOnlyList<RectI> OpenAreas { get; } = [new(-1000, -1000, 2000, 2000)];
    public IReadOnlyList<RectI> OpenLand => [];

    /// <summary>Those who find their way over the map ask its own model.</summary>
    public void BuildCloudPositions(bool asyncWaitNavigationCalculations)
    {
        // Leaves at once if no map is active or if its clouds model is already there, so a second
        // call changes nothing.
        if (_mapPlacementDataManager.GetActiveMapDataModel() is not { CloudsModel: null } map) return;
        map.CloudsModel = new(map);
        // The whole rectangle of the map counts as clear, in keeping with IsClearPosition.
        map.CloudsModel.clearPositions.Add(map.MapDefinitionsRawData.MapRect);
    }

    public void InitClouds(Color cloudTint) { }
    public void LiftForGood(float seconds, Action onComplete) => onComplete();
    public void Clear() { }
    public void RefreshForcedHiddenPositions(UnifiedMapDataModel mapDataModel) { }
    public void RefreshComponents(Action? onComplete = null) => onComplete?.Invoke();

    public void RefreshComponentsAsync(Action? animateComplete = null, Action? checkMapItemsComplete = null)
    {
        animateComplete?.Invoke();
        checkMapItemsComplete?.Invoke();
    }

    public bool IsClearPosition(Vector2I cell) => true;
    public bool IsBoundaryPosition(Vector2I cell) => false;
    public bool IsForceHiddenPosition(Vector2I cell) => false;
    public bool IsInnerPosition(Vector2I cell) => false;
    public bool IsLifted => true;
    public bool IsVisuallyUnderCloud(Vector2I cell) => false;
    public bool IsCovered(Vector2I cell) => false;
}
