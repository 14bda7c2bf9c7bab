using BrindleCove.Game.Start.Preloading;

namespace BrindleCove.Tools.Designer.Start;

/// <summary>Leads to the island at once.</summary>
public sealed class MapDesignerSceneRouter : Component
{
    protected override void OnStart() => PreloaderSceneLoader.GoStraightIn();
}
