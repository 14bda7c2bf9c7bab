using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Quests.Detail;

/// <summary>What a building asks for that a quest wants to be mended or to grow.</summary>
/// <param name="Building">None if the quest is done.</param>
/// <param name="Controller">Takes what is handed over.</param>
/// <param name="Ingredients">Empty for a plan that is bought with coins.</param>
/// <param name="Stage">How far the building is, as a text; none where the tasks say it.</param>
/// <param name="CanBuild">All goods are there; for a ruin, the money, too.</param>
public sealed record QuestRequirement(
    MapItemDefinition? Building, IPartialProgressController Controller, IReadOnlyList<ExchangeData> Ingredients, string? Stage,
    bool CanBuild)
{
    /// <summary>The list of tasks stands above it.</summary>
    public bool HasTasks { get; init; }

    /// <summary>Paid with the deed, and not handed over before like <see cref="Ingredients"/>.</summary>
    public int Coins { get; init; }

    /// <summary>Nothing is left to do: it only shows what was given.</summary>
    public bool IsCompleted { get; init; }

    /// <summary>What was handed over of an ingredient so far.</summary>
    public int GetGiven(ExchangeData ingredient)
    {
        if (IsCompleted) return ingredient.Value;
        return Controller.GetPartialProgressModel(Building) is { Caps.Count: > 0 } model
            ? model.GetFilledValue(ingredient.Type, ingredient.SubType)
            : 0;
    }
}
