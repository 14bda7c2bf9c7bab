/*
 * Puts a character's localized name on the tag and shows or hides it; DialogueSpeaker passes
 * whether that person is active, and does the fading itself through Group.
 */
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Map.Characters.Infos;

namespace BrindleCove.Game.Story.Dialogues;

/// <summary>Says who speaks.</summary>
public sealed class DialogueUINameTag : Component
{
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public Label NameText { get; set; } = null!; // both are set by the template
    public CanvasGroup Group { get; set; } = null!;

    public void SetNameText(bool isShown, int characterId)
    {
        NameText.Text = _localizationManager.GetLocalizedString(CharacterInfo.NameKeyOf(characterId));
        Object.SetActive(isShown);
    }
}
