/*
 * Returns null for whichever token icon is asked for, so no seasonal picture comes from here.
 */
using BrindleCove.Game.Live.Season;

namespace BrindleCove.Tools.Designer.Idle.Live;

/// <summary>No season dresses anything.</summary>
public sealed class MapDesignerGoldPassThemeProvider : IGoldPassThemeProvider
{
    public Sprite? GetGoldPassTokenIcon(GoldPassTokenIconType type) => null;
}
