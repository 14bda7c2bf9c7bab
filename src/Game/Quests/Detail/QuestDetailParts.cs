using BrindleCove.Framework.Ui.Buttons;

namespace BrindleCove.Game.Quests.Detail;

/// <summary>What the panel consists of.</summary>
/// <param name="CanvasGroup">Of the whole panel.</param>
/// <param name="Tail">Points at the row.</param>
/// <param name="TitleText">The name of the quest.</param>
/// <param name="StoryText">What it is about.</param>
/// <param name="TaskItems">As many as a quest can have.</param>
/// <param name="RequirementArea">In their place or below them: what a building asks for.</param>
/// <param name="StageText">How far the building is.</param>
/// <param name="IngredientItems">As many as a stage can have.</param>
/// <param name="BuildButton">All goods are there: leads to the building, or to what stands in the way.</param>
/// <param name="HintButton">Something is missing still: shows the building, or the way to it.</param>
/// <param name="ToldButton">Opens what people said about it.</param>
/// <param name="RewardsArea">What the quest brings.</param>
/// <param name="RewardItems">As many as are shown.</param>
/// <param name="Seal">Says that the quest is done.</param>
public sealed record QuestDetailParts(
    CanvasGroup CanvasGroup, Image Tail, Label TitleText, Label StoryText,
    IReadOnlyList<StoryQuestDetailUITaskItem> TaskItems, SceneObject RequirementArea, Label StageText,
    IReadOnlyList<QuestDetailUITaskIngredientItem> IngredientItems, VelButton BuildButton, VelButton HintButton, VelButton ToldButton,
    SceneObject RewardsArea,
    IReadOnlyList<AmountParts> RewardItems, StatePlayer Seal);
