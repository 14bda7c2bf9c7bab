using BrindleCove.Framework.Content.Bundles;
using BrindleCove.MergeGame.Definitions;

namespace BrindleCove.Game.Merge.Content;

// The board's own tables. It doesn't know where its host finds them.

[ContentTable("TileDefinitionCollection")]
public sealed class TileDefinitionTable : TileDefinitionCollection;

[ContentTable("TileRecipeCollection")]
public sealed class TileRecipeTable : TileRecipeCollection;

[ContentTable("TileGeneratorCollection")]
public sealed class TileGeneratorTable : TileGeneratorCollection;

[ContentTable("TileCombinerCollection")]
public sealed class TileCombinerTable : TileCombinerCollection;
