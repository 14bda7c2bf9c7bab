namespace BrindleCove.Game.Buildings;

/// <summary>Subtypes that code names.</summary>
public static class BuildingTypeConstants
{
    /// <summary>The post of the first garden, and that of the orchard.</summary>
    public const string MAIN_POST = "Main";

    public const string MINE = "Mine";

    /// <summary>The home island begins with some of them.</summary>
    public const string FARMBED = "Farmbed";
    public const string TREE_FARM_BED = "TreeFarmBed";
    public const string POULTRY = "Poultry";
    public const string COWSHED = "Cowshed";
    public const string WATERMILL = "Watermill";

    /// <summary>Once it is mended it is still visited: there the player gets room for more energy.</summary>
    public const string LIGHTHOUSE = "Lighthouse";

    /// <summary>Once it is mended, its door leads to the merge table.</summary>
    public const string NET_LOFT = "NetLoft";

    /// <summary>Other buildings that can only be mended are done with then: nobody is led there any more.</summary>
    public static bool IsVisitedWhenMended(string subType) => subType is LIGHTHOUSE or NET_LOFT;
}
