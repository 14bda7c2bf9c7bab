using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Decorations;

/// <summary>A type of decoration.</summary>
public sealed class DecorationItemInfo
{
    public int Id;
    public DecorationItemCategory DecorationItemCategory;
    public string TemplateName = "";
    public string NameTranslationKey = "";
    public string DescTranslationKey = "";

    /// <summary>Of the category Expedition: the island that gives it when it is finished.</summary>
    public string MapIndex = "";
    public string ThumbnailName = "";

    /// <summary>Its sub-type in the inventory, and its name everywhere.</summary>
    public int Type;

    /// <summary>0: not for sale.</summary>
    public int GemValue;

    /// <summary>The level from which it can be bought.</summary>
    public int LevelLimit;

    /// <summary>Gives something now and then.</summary>
    public bool IsClaimable;

    /// <summary>Seconds between two gifts.</summary>
    public int CooldownTime;

    /// <summary>So many gifts come with each copy.</summary>
    public int Limit;

    /// <summary>Of one gift.</summary>
    public List<ExchangeData> Rewards = [];

    public bool IsForSale => GemValue > 0;
}

/// <summary>Where a decoration comes from.</summary>
public enum DecorationItemCategory
{
    Sale = 1,
    Event = 2,
    GoldPass = 3,
    Leaderboard = 4,
    Expedition = 5,
}
