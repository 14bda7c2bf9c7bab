using BrindleCove.MergeGame.Definitions;

namespace BrindleCove.MergeGame.Looks;

/// <summary>Which thing a view shows.</summary>
public sealed record TileAnimationModel(string TemplateName, TileViewType ViewType, int DefinitionId);
