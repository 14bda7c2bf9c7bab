namespace BrindleCove.Backend;

/// <summary>What the shipped game can give. Of anything else it has neither a name nor a picture.</summary>
internal static class KnownGoods
{
    private const int LastScore = 13;
    private const int LastPowerUp = 4;

    /// <summary>The game's types of goods.</summary>
    private enum Kind
    {
        Level = 1,
        Score,
        Resource,
        PowerUp,
        SeasonPass,
        Decoration,
        Avatar,
        Buff,
    }

    public static bool Has(int type, int subType) => (Kind)type switch
    {
        Kind.Level or Kind.SeasonPass => true, // there is only one
        Kind.Score => subType is >= 1 and <= LastScore,
        Kind.Resource => NumbersIn("ResourceItems", "Type").Contains(subType),
        Kind.PowerUp => subType is >= 1 and <= LastPowerUp,
        Kind.Decoration => NumbersIn("DecorationItems", "Type").Contains(subType),
        Kind.Avatar => NumbersIn("ProfileAvatars", "Type").Contains(subType),
        Kind.Buff => NumbersIn("BuffExchangeInfos", "BuffKey").Contains(subType),
        _ => false,
    };

    /// <summary>A table may be spread over several files, each with a list of rows.</summary>
    private static IEnumerable<int> NumbersIn(string table, string column) =>
        from file in ContentFiles.Names(table + ".")
        from list in ContentFiles.Read(file)
        from row in list.Value!.AsArray()
        select row![column]!.GetValue<int>();
}
