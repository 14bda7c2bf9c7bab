using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>Buildings that take goods until they give a prize.</summary>
[BuildingTable(FURNACE_BUILDING_INFO_COLLECTION_PATH, Kind = MapItemType.FurnaceBuilding, SearchPlace = 4)]
public sealed class FurnaceBuildingInfoCollection : InfoTable<FurnaceBuildingInfo>
{
    public const string FURNACE_BUILDING_INFO_COLLECTION_PATH = "FurnaceBuildings";

    private const int Percent = 100;

    public List<FurnaceBuildingInfo> FurnaceBuildings { get; set; } = [];
    public IReadOnlyDictionary<string, FurnaceBuildingInfo> FurnaceBuildingInfosByType => InfosByType;
    protected override List<FurnaceBuildingInfo> Infos => FurnaceBuildings;

    /// <exception cref="InvalidDataException">The chances of what a furnace gives don't add up.</exception>
    public override void OnAfterDeserialize()
    {
        foreach (var info in FurnaceBuildings) info.Ingredients = [.. info.Ingredients.OrderBy(ingredient => ingredient.ProgressAmount)];
        base.OnAfterDeserialize();
        if (FurnaceBuildings.Find(info => info.Prizes.Sum(prize => prize.Probability) != Percent) is { } wrong)
            throw new InvalidDataException($"Furnace prize probability sum must be 100 --> {wrong.Type}");
    }
}

public sealed class FurnaceBuildingInfo : RestorableBuildingInfo
{
    public FurnaceTheme Theme { get; set; }
    public int ProductLimit { get; set; }

    /// <summary>Whoever watches a film gets more of the main reward.</summary>
    public bool HasFilm { get; set; }

    /// <summary>So many times as long it rests while the server says so ("furnace_override_cooldown").</summary>
    public int OverrideCooldownFactor { get; set; } = 1;

    /// <summary>So many times as large as usual its window shows what is in a prize.</summary>
    public float RewardSize { get; set; } = 1;
    public int RandomRewardProbability { get; set; }
    public List<ExchangeData> RandomRewards { get; set; } = [];

    /// <summary>The least useful first.</summary>
    public List<FurnaceIngredientInfo> Ingredients { get; set; } = [];
    public List<FurnacePrizeOfBuilding> Prizes { get; set; } = [];
}

public enum FurnaceTheme
{
    None = 0,
    Fishing = 1,
    Zoomed = 2,
}

public sealed class FurnaceIngredientInfo
{
    /// <summary>The resource item.</summary>
    public int Type { get; set; }
    public int ProgressAmount { get; set; }

    /// <summary>Most finds and gifts bring the player no more of it than this, but a chest gives all it shows; 0: any number.</summary>
    public int ProductCap { get; set; }
}

public sealed class FurnacePrizeOfBuilding : IWeighted
{
    public string Type { get; set; } = "";
    public int Probability { get; set; }

    public int GetWeight() => Probability;
}
