using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>Whatever is given or demanded anywhere exists, and is more than nothing.</summary>
public sealed class ExchangeRule : IContentRule
{
    private const int PowerUps = 4;

    public IEnumerable<Mistake> Check(GameContent content)
    {
        var decorations = content.RowsOf("DecorationItems").Select(row => (int?)row.Json["Type"]).ToHashSet();
        var packs = content.Table<RewardPackCollection>().RewardPacks.Select(pack => pack.Id).ToHashSet();
        foreach (var row in content.Rows)
        {
            foreach (var part in row.Parts())
            {
                if (IsExchange(part))
                {
                    var (type, subType, amount) = (part.Number("t"), part.Number("st"), part.Number("v"));
                    if (type == ExchangeType.None) continue;
                    if (amount <= 0)
                        yield return row.Wrong($"the amount of {part.ToJsonString()} must be above 0. To ask for nothing, leave it out.");
                    if (!Exists(type, subType))
                        yield return row.Wrong($"{part.ToJsonString()} doesn't exist. Correct \"st\", or add a row for it.");
                }
                else if (part.Number("RewardPackId") is var pack and > 0 && !packs.Contains(pack))
                {
                    yield return row.Wrong($"there is no reward pack {pack}. Add it to RewardPacks, or leave \"RewardPackId\" out.");
                }
            }
        }

        bool Exists(int type, int subType) => type switch
        {
            ExchangeType.Score => subType is > ScoreType.Invalid and <= ScoreType.PeriodicQuestEventToken,
            ExchangeType.ResourceItem => content.Goods.ContainsKey(subType),
            ExchangeType.PowerUp => subType is > 0 and <= PowerUps,
            ExchangeType.DecorationItem => decorations.Contains(subType),
            _ => type is >= ExchangeType.Level and <= ExchangeType.Buff,
        };
    }

    private static bool IsExchange(JsonObject part) => part.ContainsKey("t") && part.ContainsKey("v");
}
