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
        "bubble.buff.set.energyperiod", "previous", PeriodWithout(info.Value).ToString(CultureInfo.InvariantCulture),
        "next", GetValue(info.Value));

    public override string GetThumbnailEffectText(float value) => Text("ui.buff.info.perseconds", "second", GetValue(value));
    public override string GetValue(float value) => Shorten(PeriodWithout(value), value).ToString(CultureInfo.InvariantCulture);

    private void RefreshPeriod()
    {
        var shares = FindShares();
        _energyCapacityManager.SetEnergyAddPeriod(shares.Count == 0 ? 0 : PeriodWith(shares));
    }

    /// <summary>As it is without this buff, which the player may have already.</summary>
    private int PeriodWithout(float value)
    {
        var shares = FindShares();
        shares.Remove(value);
        return PeriodWith(shares);
    }

    /// <summary>The saved period may hold these buffs already, or others that are over. So it is worked out from the usual one.</summary>
    private int PeriodWith(List<float> shares) => shares.Aggregate(_energyHandler.UsualAddPeriod, Shorten);

    private List<float> FindShares() => [.. _buffManager.GetBuffValues(BuffName.Of<SetEnergyIncreasePeriodBuffHandler>())];

    private static int Shorten(int period, float share) => (int)MathF.Ceiling(period * share);
}
