using BrindleCove.Framework.Ui.Buttons;

namespace BrindleCove.Game.Quests.Detail;

/// <summary>What the panel consists of.</summary>
/// <param name="CanvasGroup">Of the whole panel.</param>
/// <param name="Tail">Points at the row.</param>
/// <param name="TitleText">The name of the quest.</param>
/// <param name="StoryText">What it is about.</param>
/// <param name="TaskItemsArea">What is to be done.</param>
/// <param name="StageArea">In their place or below them: what a building asks for.</param>
/// <param name="StageText">How far the building is.</param>
/// <param name="TaskIngredientItems">As many as a stage can have.</param>
/// <param name="BuildButton">All goods are there: leads to the building, or to what stands in the way.</param>
/// <param name="HintButton">Something is missing still: shows the building, or the way to it.</param>
/// <param name="ToldButton">Opens what people said about it.</param>
/// <param name="RewardsArea">What the quest brings.</param>
/// <param name="Seal">Says that the quest is done.</param>
public sealed record QuestDetailParts(
    CanvasGroup CanvasGroup, Image Tail, Label TitleText, Label StoryText,
    StoryQuestDetailUITaskItemsArea TaskItemsArea, SceneObject StageArea, Label StageText,
    IReadOnlyList<QuestDetailUITaskIngredientItem> TaskIngredientItems, VelButton BuildButton, VelButton HintButton, VelButton ToldButton,
    StoryQuestDetailUIRewardsArea RewardsArea, StatePlayer Seal);
