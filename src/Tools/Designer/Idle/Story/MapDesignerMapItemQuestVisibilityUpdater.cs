using BrindleCove.Game.Map.Items;

namespace BrindleCove.Tools.Designer.Idle.Story;

/// <summary>Where no quest is ever done, nothing waits for one to be seen.</summary>
public sealed class MapDesignerMapItemQuestVisibilityUpdater : IMapItemQuestVisibilityUpdater
{
    public void Check(Vector2I cell) { }
}
