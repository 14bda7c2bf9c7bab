using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Quests.Detail;

/// <summary>What a building asks for that a quest wants to be mended or to grow.</summary>
/// <param name="Building">The building.</param>
/// <param name="Controller">Takes what is handed over.</param>
/// <param name="Ingredients">Empty for a plan that is bought with coins.</param>
/// <param name="Stage">How far the building is, as a text.</param>
/// <param name="ButtonText">What is done when everything is there.</param>
/// <param name="IsReady">Everything is there.</param>
public sealed record QuestRequirement(
    MapItemDefinition Building, IPartialProgressController Controller, IReadOnlyList<ExchangeData> Ingredients, string Stage, string ButtonText,
    bool IsReady);
