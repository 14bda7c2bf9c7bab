/*
 * Answers questions about fog from two sets of cells, Deep and Edge, that a test fills. Each
 * question looks the cell up anew, so a change to a set counts at once, while building, refreshing
 * and clearing leave both sets alone.
 */
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Tests.Map;

/// <summary>Fog that lies where a test puts it.</summary>
internal sealed class FakeClouds : ICloudManager
{
    public HashSet<Vector2I> Deep { get; } = [];
    public HashSet<Vector2I> Edge { get; } = [];

    public IReadOnlyList<RectI> OpenAreas => [];
    public IReadOnlyList<RectI> OpenLand => [];

    public void BuildCloudPositions(bool asyncWaitNavigationCalculations) { }
    public void InitClouds(Color cloudTint) { }
    /// <summary>
    /// Calls back before it returns, so no frame passes in between.
    /// </summary>
    public void RefreshComponents(Action? onComplete = null) => onComplete?.Invoke();
    public void RefreshComponentsAsync(Action? animateComplete = null, Action? checkMapItemsComplete = null)
    {
        // The check of the map items is reported before the end of the animation, both within the
        // call.
        checkMapItemsComplete?.Invoke();
        animateComplete?.Invoke();
    }

    public bool IsLifted => false;
    public void LiftForGood(float seconds, Action onComplete) => onComplete();
    public void Clear() { }
    public void RefreshForcedHiddenPositions(UnifiedMapDataModel mapDataModel) { }
    public bool IsBoundaryPosition(Vector2I cell) => Edge.Contains(cell);
    public bool IsForceHiddenPosition(Vector2I cell) => false;
    public bool IsInnerPosition(Vector2I cell) => Deep.Contains(cell);
    public bool IsClearPosition(Vector2I cell) => !Deep.Contains(cell) && !Edge.Contains(cell);
    /// <summary>
    /// An edge cell is neither clear nor under a cloud; only deep ones are covered.
    /// </summary>
    public bool IsVisuallyUnderCloud(Vector2I cell) => Deep.Contains(cell);
    public bool IsCovered(Vector2I cell) => Deep.Contains(cell);
}
