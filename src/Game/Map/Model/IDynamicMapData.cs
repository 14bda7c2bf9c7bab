namespace BrindleCove.Game.Map.Model;

/// <summary>Keeps something for each map, also for maps that come and go with an event.</summary>
public interface IDynamicMapData
{
    void InitMapData(string mapIndex);

    /// <summary>The map is gone for good. True if something was kept for it.</summary>
    bool RemoveMapData(string mapIndex);
}
