/*
 * Compares the rewards of films with the score that the card at their place shows, and reports
 * each film that pays something else.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Shop.Ads;

namespace BrindleCove.ContentTools.Checks.Tables.Shop;

/// <summary>Each film pays what its place promises.</summary>
public sealed class FilmRule : IContentRule
{
    /// <summary>The cards there show this kind of score, and a single amount.</summary>
    private static readonly Dictionary<string, int> Promises = new()
    {
        [AdKeys.HUD_ENERGY_AD] = ScoreType.Energy,
        [AdKeys.ENERGY_BUY_POPUP_AD] = ScoreType.Energy,
        [AdKeys.SLOT_SHOP_POPUP_AD] = ScoreType.SlotToken,
        [AdKeys.MERGE_SHOP_POPUP_AD] = ScoreType.MergeEnergy,
    };

    /// <summary>
    /// Places outside Promises are filtered out first, so the lookup can't throw. The pattern wants
    /// exactly one reward: a film that pays the promised score and a second gift is a mistake, and
    /// so is one that pays nothing.
    /// </summary>
    public IEnumerable<Mistake> Check(GameContent content) =>
        from film in content.Table<RewardedAdInfoCollection>().RewardedAds
        where Promises.ContainsKey(film.AdType)
        let promised = Promises[film.AdType]
        where film.AdRewards is not [{ Type: ExchangeType.Score } reward] || reward.SubType != promised
        select Mistake.InTable<RewardedAdInfoCollection>(
            $"AdType {film.AdType}", $"its card promises {ExchangeType.Score}/{promised}, so \"AdRewards\" must be that alone.");
}
