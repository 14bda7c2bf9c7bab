/*
 * Gives each table of the content a type of its own, by which TileDefinitionManager asks the host
 * for it and indexes its entries by id.
 */
namespace BrindleCove.MergeGame.Definitions;

public class TileDefinitionCollection
{
    public List<TileDefinitionData> TileDefinitionList { get; set; } = [];
}

public class TileRecipeCollection
{
    public List<TileRecipeData> TileRecipeList { get; set; } = [];
}

public class TileGeneratorCollection
{
    public List<TileGeneratorData> TileGeneratorList { get; set; } = [];
}

public class TileCombinerCollection
{
    public List<TileCombinerData> TileCombinerList { get; set; } = [];
}
