using System.Globalization;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Decorations;

/// <summary>All copies of one type that the player owns.</summary>
public sealed class DecorationItemModel(string decorationItemDefinitionId, int type)
{
    public DecorationItemModel(WispDecorationItemData saved) : this(saved.DecorationItemDefinitionId ?? "", saved.Type)
    {
        (PlacedCount, TotalCount, ChargeConvertCount) = (saved.PlacedCount, saved.Count, saved.ChargeConvertCount);
        (RemainClaimLimit, RemainCooldown, Flipped) = (saved.RemainClaimLimit, saved.RemainCooldownLimit, saved.Flipped == 1);
    }

    public string DecorationItemDefinitionId { get; } = decorationItemDefinitionId;
    public int Type { get; } = type;

    /// <summary>So many stand on slots.</summary>
    public int PlacedCount { get; set; }

    /// <summary>So many there are; of one that gives gifts always a single one.</summary>
    public int TotalCount { get; set; }

    /// <summary>Further copies of one that gives gifts: they became more gifts.</summary>
    public int ChargeConvertCount { get; set; }

    /// <summary>Gifts that are left.</summary>
    public int RemainClaimLimit { get; set; }

    /// <summary>Seconds of a rest that waits while it lies in storage.</summary>
    public int RemainCooldown { get; set; }

    /// <summary>The copy that was placed or turned last is shown mirrored. Each slot knows it of its own.</summary>
    public bool Flipped { get; set; }

    public static string IdOf(int type, int number) => string.Create(CultureInfo.InvariantCulture, $"DecorationItem_{type}_{number}");

    public WispDecorationItemData ToWispData() => new()
    {
        DecorationItemDefinitionId = DecorationItemDefinitionId,
        Type = Type,
        PlacedCount = PlacedCount,
        Count = TotalCount,
        ChargeConvertCount = ChargeConvertCount,
        RemainClaimLimit = RemainClaimLimit,
        RemainCooldownLimit = RemainCooldown,
        Flipped = Flipped ? 1 : 0,
    };
}
