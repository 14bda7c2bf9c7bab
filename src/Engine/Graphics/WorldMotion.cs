using BrindleCove.Engine.Graphics.Painting;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Graphics;

/// <summary>The motion of all pictures together.</summary>
public static class WorldMotion
{
    /// <summary>Leaves out what only comes and goes: waves, smoke, the glow of flames.</summary>
    public static bool IsReduced
    {
        get => GameLoop.Current.Get<WorldPainter>().HasLessMotion;
        set => GameLoop.Current.Get<WorldPainter>().HasLessMotion = value;
    }
}
