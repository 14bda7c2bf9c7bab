using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Clouds;

/// <summary>The fog over the active map. Before its first build everything lies deep inside.</summary>
public interface ICloudManager
{
    /// <summary>Sorts every cell anew; waits for the navigation and works in slices where asked to.</summary>
    void BuildCloudPositions(bool asyncWaitNavigationCalculations);

    void InitClouds(Color cloudTint);

    /// <summary>Shows what changed, with the items that came out of the fog.</summary>
    void RefreshComponents(Action? onComplete = null);
    void RefreshComponentsAsync(Action? onComplete = null);

    void Clear();
    void RefreshForcedHiddenPositions(UnifiedMapDataModel mapDataModel);

    bool IsBoundaryPosition(Vector2I cell);
    bool IsForceHiddenPosition(Vector2I cell);
    bool IsInnerPosition(Vector2I cell);
    bool IsClearPosition(Vector2I cell);
    bool IsVisuallyUnderCloud(Vector2I cell);
}
