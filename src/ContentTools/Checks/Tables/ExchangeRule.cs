/*
 * Looks through table rows, the company's gifts and the shop's packages for rewards and prices
 * that name nothing real or have no amount above 0. Check builds one Known from the content and
 * hands it to the three searches, which run one after the other as the caller enumerates. Rows and
 * gifts write "t", "st" and "v" and go through FaultOf; packages write type and code in another
 * shape and so ask Has directly.
 */
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Checks.Tables.Shop;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Live.Winds;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>Whatever is given or demanded anywhere exists, and is more than nothing.</summary>
public sealed class ExchangeRule : IContentRule
{
    /// <summary>
    /// Any one of these keys marks a part as a reward or price, and then the other two are
    /// required.
    /// </summary>
    private static readonly string[] Fields = ["t", "st", "v"];

    public IEnumerable<Mistake> Check(GameContent content)
    {
        var known = new Known(content);
        return InTables(content, known).Concat(InCompany(content, known)).Concat(InShop(content, known));
    }

    private static IEnumerable<Mistake> InTables(GameContent content, Known known)
    {
        var packs = content.Table<RewardPackCollection>();
        foreach (var row in content.Rows)
        {
            foreach (var part in row.Parts())
            {
                // Each part yields one mistake at most: a fault of its own hides a missing pack,
                // and an unknown pack id hides an unknown name. Ids of 0 or less count as naming
                // no pack.
                if (known.FaultOf(part) is { } fault) yield return row.Wrong(fault);
                else if (part.Number("RewardPackId") is var pack and > 0 && !packs.PacksById.ContainsKey(pack))
                    yield return row.Wrong($"there is no reward pack {pack}. Add it to RewardPacks, or leave \"RewardPackId\" out.");
                else if (part["RewardPackName"] is { } name && !packs.PacksByName.ContainsKey(name.ToString()))
                    yield return row.Wrong($"there is no reward pack \"{name}\". Correct \"RewardPackName\", or add it to RewardPacks.");
            }
        }
    }

    private static IEnumerable<Mistake> InCompany(GameContent content, Known known) =>
        from gifts in new[] { "Gifts", "Keepsakes" }
        from part in ContentRow.PartsOf(content.Company["tasks"][gifts])
        let fault = known.FaultOf(part)
        where fault != null
        select new Mistake("company/tasks.json", gifts, fault);

    private static IEnumerable<Mistake> InShop(GameContent content, Known known)
    {
        foreach (var package in content.Packages.OfType<JsonObject>())
        {
            foreach (var item in Wrong(package["items"], "asset"))
                yield return PackageRows.Wrong(package["id"],
                    $"whoever buys it would get nothing for {item}. Correct the \"asset\" or its \"amount\".");
            foreach (var price in Wrong(package["vendors"]?["self"]?["prices"], "currency"))
                yield return PackageRows.Wrong(package["id"],
                    $"nobody can pay {price}. Correct the \"currency\" or its \"amount\".");
        }

        // Type and code are parsed from their text, so 2 and "2" both pass. If either is missing
        // or unreadable the parse fails and the entry is reported, while a missing list yields
        // nothing.
        IEnumerable<string> Wrong(JsonNode? list, string kind) => (list as JsonArray ?? []).OfType<JsonObject>()
            .Where(part => !(int.TryParse(part[kind]?["type"]?.ToString(), out var type)
                && int.TryParse(part[kind]?["code"]?.ToString(), out var subType) && known.Has(type, subType)
                && part.Number("amount") > 0))
            .Select(part => part.ToJsonString());
    }

    /// <summary>All that players can have.</summary>
    private sealed class Known(GameContent content)
    {
        /// <summary>
        /// A row without "Type" adds null, which no subType can match.
        /// </summary>
        private readonly HashSet<int?> _decorations =
            [.. content.RowsOf<DecorationItemsCollection>().Select(row => (int?)row.Json["Type"])];
        private readonly HashSet<int?> _avatars = [.. content.RowsOf<ProfileAvatarInfoCollection>().Select(row => (int?)row.Json["Type"])];
        private readonly IReadOnlyDictionary<int, BuffInfo> _buffs = content.Table<BuffInfoExchangeMapCollection>().GetBuffInfoDictionary();

        /// <summary>
        /// Scores and power-ups are accepted by range, so a constant added past the upper bound is
        /// refused until the bound moves with it. Levels and gold passes are accepted with any
        /// subType, and types not listed here with none.
        /// </summary>
        public bool Has(int type, int subType) => type switch
        {
            ExchangeType.Score => subType is > ScoreType.Invalid and <= ScoreType.PeriodicQuestEventToken,
            ExchangeType.ResourceItem => content.Goods.ContainsKey(subType),
            ExchangeType.PowerUp => subType is > PowerUpType.None and <= PowerUpType.DynamiteBig,
            ExchangeType.DecorationItem => _decorations.Contains(subType),
            ExchangeType.Avatar => _avatars.Contains(subType),
            ExchangeType.Buff => _buffs.ContainsKey(subType),
            _ => type is ExchangeType.Level or ExchangeType.GoldPass,
        };

        /// <summary>None for what is no reward or price at all.</summary>
        public string? FaultOf(JsonObject part)
        {
            // {"Name": "x"} stops here, while {"st": 1} goes on and is reported for lacking "t"
            // and "v". A null result thus means either that the part is no exchange or that
            // nothing is wrong with it.
            if (!Fields.Any(part.ContainsKey)) return null;
            var written = part.ToJsonString();
            if (!Fields.All(part.ContainsKey)) return $"{written} needs \"t\", \"st\" and \"v\": of what kind, which one, and how many.";
            var (type, subType, amount) = (part.Number("t"), part.Number("st"), part.Number("v"));
            if (amount <= 0) return $"the amount of {written} must be above 0. To ask for nothing, leave it out.";
            return Has(type, subType) ? null : $"{written} doesn't exist. Correct \"st\", or add a row for it.";
        }
    }
}
