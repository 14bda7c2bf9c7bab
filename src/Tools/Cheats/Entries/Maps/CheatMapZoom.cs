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

    public override void ApplyCheat()
    {
        _signalBus.Fire(new CheatMapZoomSignal(
            new(Typed("BaseZoomMin", UsualMin), Typed("BaseZoomMax", UsualMax)),
            new(Typed("ExpZoomMin", UsualMin), Typed("ExpZoomMax", UsualMax))));
        IsSet.Value = true;
    }

    private float Typed(string key, float usual) => this.GetFloatArgument(key) ?? usual;
}
