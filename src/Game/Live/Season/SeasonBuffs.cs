using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buffs;

namespace BrindleCove.Game.Live.Season;

/// <summary>What is easier during the season for whoever has its pass, or has taken such a gift.</summary>
public sealed class SeasonBuffs
{
    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly SeasonBook _book = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    /// <summary>What it does. Some texts also say how much.</summary>
    public string Describe(BuffInfo buff) => _localizationManager.GetLocalizedString(
        BuffName.InfoTextOf(buff.BuffName), "value", _buffManager.GetBuffHandler(buff.BuffName).GetValue(buff.Value));

    /// <summary>At a start: the buffs themselves know nothing of seasons.</summary>
    public void CheckBuffs(GoldPassEventData season, GoldPassEventModel model)
    {
        foreach (var buff in Find(season, model)) _buffManager.AddBuff(buff);
    }

    public void AddOfPass(GoldPassEventData season)
    {
        foreach (var buff in season.GoldPassActivatedBuffs) _buffManager.AddBuff(buff);
    }

    public void RemoveAllBuffs(GoldPassEventData? season, GoldPassEventModel model)
    {
        if (season == null) return;
        var ending = Find(season, model).Where(buff => _buffManager.IsBuffAdded(buff.BuffName, buff.BuffParameters, buff.Value)).ToList();
        foreach (var buff in ending) _buffManager.RemoveBuff(buff);
        if (ending.Count > 0) _book.LogAction(LogConstants.GOLD_PASS_BUFF_FINISH, 0);
    }

    private static IEnumerable<BuffInfo> Find(GoldPassEventData season, GoldPassEventModel model) =>
        (model.IsGoldPassActivated ? season.GoldPassActivatedBuffs : [])
            .Concat(season.Stages.Where(stage => model.IsClaimed(stage.Order, false)).SelectMany(stage => stage.FreeBuffs))
            .Concat(season.Stages.Where(stage => model.IsClaimed(stage.Order, true)).SelectMany(stage => stage.GoldPassBuffs));
}
