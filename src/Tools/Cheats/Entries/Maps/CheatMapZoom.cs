using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Tools.Cheats.Entries.Maps;

/// <summary>How near and how far one can look, from the next map on.</summary>
public sealed class CheatMapZoom : BaseCheat
{
    private const string Min = "ZoomMin";
    private const string Max = "ZoomMax";

    /// <summary>What the fields begin with, and what an empty one counts as. Islands have limits of their own.</summary>
    private static readonly Vector2 Offered = new(6, 9);

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly MapZoomWrapper _mapZoomWrapper = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    private CheatMapZoomSignal _applied = new(Offered, Offered);

    public override string Icon => "search";

    public override void Prepare()
    {
        Show("Base", _applied.BaseZoomValues);
        Show("Exp", _applied.ExpZoomValues);
        this.SetButtonArgument("Reset", _mapZoomWrapper.ResetCheatOverride);
        var limits = _mapLoadManager.GetActiveMap()?.MapDefinitions.ZoomHardLimits ?? default;
        this.SetInfo("Current Default Min", limits.X);
        this.SetInfo("Current Default Max", limits.Y);
    }

    /// <exception cref="ArgumentException">The nearest view is farther away than the farthest, or behind the island.</exception>
    public override void ApplyCheat()
    {
        _applied = new(LimitsOf("Base"), LimitsOf("Exp"));
        _signalBus.Fire(_applied);
    }

    private void Show(string maps, Vector2 limits)
    {
        this.SetFloatArgument(maps + Min, limits.X);
        this.SetFloatArgument(maps + Max, limits.Y);
    }

    private float GetFloatValue(string key, float offered) => this.GetFloatArgument(key) ?? offered;

    private Vector2 LimitsOf(string maps)
    {
        var (min, max) = (GetFloatValue(maps + Min, Offered.X), GetFloatValue(maps + Max, Offered.Y));
        if (min <= 0) throw new ArgumentException($"{maps}{Min} must be above 0");
        return min <= max ? new(min, max) : throw new ArgumentException($"{maps}{Min} is larger than {maps}{Max}");
    }
}
