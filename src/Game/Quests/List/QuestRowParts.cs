using BrindleCove.Framework.Ui.Buttons;

namespace BrindleCove.Game.Quests.List;

/// <summary>What a row consists of.</summary>
/// <param name="Place">Its place in the list.</param>
/// <param name="CanvasGroup">Makes it invisible without taking it away.</param>
/// <param name="Animator">Moves all that is seen.</param>
/// <param name="Button">The whole row.</param>
/// <param name="QuestImage">In the ring.</param>
/// <param name="Title">The name of the quest.</param>
/// <param name="Bar">How far it is, in numbers, too.</param>
/// <param name="CompleteIcon">A tick.</param>
/// <param name="NewQuestBadge">The player hasn't looked at it yet.</param>
/// <param name="MapIcon">The island on which it is played, if that is another one.</param>
/// <param name="FinishRibbon">It is done.</param>
public sealed record QuestRowParts(
    LayoutElement Place, CanvasGroup CanvasGroup, StatePlayer Animator, VelButton Button, Image QuestImage, Label Title,
    BarParts Bar, Image CompleteIcon, Image NewQuestBadge, Image MapIcon, Image FinishRibbon);
