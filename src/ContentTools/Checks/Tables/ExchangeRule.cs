using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>Whatever is given or demanded anywhere exists, and is more than nothing.</summary>
public sealed class ExchangeRule : IContentRule
{
    private const int PowerUps = 4;

    private static readonly string[] Fields = ["t", "st", "v"];

    public IEnumerable<Mistake> Check(GameContent content)
    {
        var decorations = content.RowsOf("DecorationItems").Select(row => (int?)row.Json["Type"]).ToHashSet();
        var packs = content.Table<RewardPackCollection>().RewardPacks.Select(pack => pack.Id).ToHashSet();
        foreach (var row in content.Rows)
        {
            foreach (var part in row.Parts())
            {
                if (Fields.Any(part.ContainsKey))
                {
                    if (FaultOf(part) is { } fault) yield return row.Wrong($"{part.ToJsonString()} {fault}");
                }
                else if (part.Number("RewardPackId") is var pack and > 0 && !packs.Contains(pack))
                {
                    yield return row.Wrong($"there is no reward pack {pack}. Add it to RewardPacks, or leave \"RewardPackId\" out.");
                }
            }
        }

        string? FaultOf(JsonObject exchange)
        {
            if (!Fields.All(exchange.ContainsKey)) return "needs \"t\", \"st\" and \"v\": of what kind, which one, and how many.";
            var (type, subType, amount) = (exchange.Number("t"), exchange.Number("st"), exchange.Number("v"));
            if (type == ExchangeType.None) return null;
            if (amount <= 0) return "must have an amount above 0. To ask for nothing, leave it out.";
            return Exists(type, subType) ? null : "doesn't exist. Correct \"st\", or add a row for it.";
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
}
