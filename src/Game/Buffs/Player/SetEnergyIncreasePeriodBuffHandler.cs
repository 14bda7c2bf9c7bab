using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Energy;

namespace BrindleCove.Game.Buffs.Player;

/// <summary>Energy comes back faster. The value is the share of the time for one that is left: 0.5 halves it.</summary>
public sealed class SetEnergyIncreasePeriodBuffHandler : BuffHandler, IExchangeBuffHandler
{
    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly IEnergyCapacityManager _energyCapacityManager = null!;
    [Inject] private readonly EnergyHandler _energyHandler = null!;

    public SetEnergyIncreasePeriodBuffHandler() : base(BuffType.TimeAccelerator, "EnergyIncrease_Thumbnail") => IsCloudSaveEnabled = true;

    protected override IEnumerable<IService> Needs => [.. base.Needs, _energyCapacityManager];

    public override bool IsReady() => base.IsReady() && _energyHandler.IsReady();

    public bool CanBuff(KeyValueParameters parameters, ExchangeData exchangeData) =>
        exchangeData is { Type: ExchangeType.Score, SubType: ScoreType.Energy };

    public override void OnBuffAdded(KeyValueParameters parameters, float value) => RefreshPeriod();
    public override void OnBuffRemoved(KeyValueParameters parameters, float value) => RefreshPeriod();

    public override string GetTitleTranslation(BuffInfo info) => Text("title.buff.set.energyperiod");
    public override string GetInfoTranslation(BuffInfo info) => Text("buff.set.energyperiod", "second", GetValue(info.Value));

    public override string GetBubbleInfoTranslation(BuffInfo info) => Text(
        "bubble.buff.set.energyperiod", "previous", _energyCapacityManager.GetEnergyAddPeriod().ToString(CultureInfo.InvariantCulture),
        "next", GetValue(info.Value));

    public override string GetThumbnailEffectText(float value) => Text("ui.buff.info.perseconds", "second", GetValue(value));
    public override string GetValue(float value) =>
        Shorten(_energyCapacityManager.GetEnergyAddPeriod(), value).ToString(CultureInfo.InvariantCulture);

    /// <summary>The saved period may hold this buff already, or others that are over. So it is worked out from the usual one.</summary>
    private void RefreshPeriod()
    {
        var shares = _buffManager.GetBuffValues(BuffName.Of<SetEnergyIncreasePeriodBuffHandler>()).ToList();
        _energyCapacityManager.SetEnergyAddPeriod(shares.Count == 0 ? 0 : shares.Aggregate(_energyHandler.UsualAddPeriod, Shorten));
    }

    private static int Shorten(int period, float share) => (int)MathF.Ceiling(period * share);
}
