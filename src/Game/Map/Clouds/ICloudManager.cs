using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Clouds;

/// <summary>The fog over the active map. Before its first build everything lies deep inside.</summary>
public interface ICloudManager
{
    /// <summary>Sorts every cell anew; waits for the navigation and works in slices where asked to.</summary>
    void BuildCloudPositions(bool asyncWaitNavigationCalculations);

    void InitClouds(Color cloudTint);

    /// <summary>Shows at once what the last build changed. Calls back when the fog has opened.</summary>
    void RefreshComponents(Action? onComplete = null);

    /// <summary>The same in slices, one request after the other. A journey drops those that wait.</summary>
    /// <param name="animateComplete">The fog has opened.</param>
    /// <param name="checkMapItemsComplete">All items that came out of the fog exist.</param>
    void RefreshComponentsAsync(Action? animateComplete = null, Action? checkMapItemsComplete = null);

    /// <summary>
    /// All that is left of the fog goes from the active map, and never comes back. What lay below it can be seen, but not reached: nothing
    /// waits there.
    /// </summary>
    /// <param name="seconds">How long it takes.</param>
    /// <param name="onComplete">The sky is clear.</param>
    void LiftForGood(float seconds, Action onComplete);

    /// <summary>That has happened.</summary>
    bool IsLifted { get; }

    void Clear();
    void RefreshForcedHiddenPositions(UnifiedMapDataModel mapDataModel);

    /// <summary>
    /// What no cloud hides, in many pieces, with the sea round the map. None without a map, or on an island that never had a cloud.
    /// </summary>
    IReadOnlyList<RectI> OpenAreas { get; }

    /// <summary>The pieces of it on which anything stands, or stood, and bare land from which the last fog has gone.</summary>
    IReadOnlyList<RectI> OpenLand { get; }

    bool IsBoundaryPosition(Vector2I cell);
    bool IsForceHiddenPosition(Vector2I cell);
    bool IsInnerPosition(Vector2I cell);
    bool IsClearPosition(Vector2I cell);
    bool IsVisuallyUnderCloud(Vector2I cell);

    /// <summary>
    /// A cloud is drawn over this cell. That can be so where one can walk already: the way opens as soon as somebody begins to clear it,
    /// the fog when they are done. And clouds hang over narrow ways.
    /// </summary>
    bool IsCovered(Vector2I cell);
}
