using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Tools.Cheats.Entries.Maps;

/// <summary>How near and how far one can look, from the next map on.</summary>
public sealed class CheatMapZoom : BaseCheat
{
    private const float UsualMin = 6;
    private const float UsualMax = 9;

    private static readonly PerGame<bool> IsSet = new();

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly MapZoomWrapper _mapZoomWrapper = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    public override string Icon => "search";

    public override void Prepare()
    {
        foreach (var (key, usual) in ((string, float)[])[("BaseZoomMin", UsualMin), ("BaseZoomMax", UsualMax), ("ExpZoomMin", UsualMin),
            ("ExpZoomMax", UsualMax)])
            this.SetFloatArgument(key, IsSet.Value
                && ArgumentDictionary.ContainsKey(CheatArgumentHelper.PREFIX_FLOAT + key) ? Typed(key, usual) : usual);
        this.SetButtonArgument("Reset", _mapZoomWrapper.ResetCheatOverride);
        var limits = _mapLoadManager.GetActiveMap()?.MapDefinitions.ZoomHardLimits ?? default;
        this.SetInfo("Current Default Min", limits.X);
        this.SetInfo("Current Default Max", limits.Y);
    }

    /// <exception cref="ArgumentException">The nearest view is farther away than the farthest.</exception>
    public override void ApplyCheat()
    {
        _signalBus.Fire(new CheatMapZoomSignal(LimitsOf("Base"), LimitsOf("Exp")));
        IsSet.Value = true;
    }

    private Vector2 LimitsOf(string maps)
    {
        var (min, max) = (Typed(maps + "ZoomMin", UsualMin), Typed(maps + "ZoomMax", UsualMax));
        return min <= max ? new(min, max) : throw new ArgumentException($"{maps}ZoomMin is larger than {maps}ZoomMax");
    }

    private float Typed(string key, float usual) => this.GetFloatArgument(key) ?? usual;
}
