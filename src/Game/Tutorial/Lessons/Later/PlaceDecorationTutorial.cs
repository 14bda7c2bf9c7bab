/*
 * Leads the player back to the home map and then through placing a decoration in the slot their
 * quest names. Next chooses between the two halves by the open quest and the active map; Place
 * then reads the slot and type from the quest's task and moves from the ground to the card to the
 * place button. No step is stored, so closing the popup leads back to the ground prompt.
 */
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Hud;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Lessons.Later;

/// <summary>Go home with what was found, and put it on its stand.</summary>
public sealed class PlaceDecorationTutorial() : GuidedLesson(nameof(PlaceDecorationTutorial), BACK_HOME_QUEST_ID, DECORATE_QUEST_ID)
{
    private const int BACK_HOME_QUEST_ID = 85;
    private const int DECORATE_QUEST_ID = 992;
    private const string TRANSLATION_KEY_GO_BASE = "tutorial.step.decoration.gobase";
    private const string TRANSLATION_KEY_SPOT = "tutorial.step.decoration.spot";
    private const string TRANSLATION_KEY_SELECT = "tutorial.step.decoration.select";
    private const string TRANSLATION_KEY_PLACE = "tutorial.step.decoration.place";

    [Inject] private readonly IDecorationManager _decorationManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly HomeArea _homeArea = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;

    public override bool CanActivate() =>
        _configurationManager.GetBoolConfiguration("decoration.tutorial.enabled", true) && base.CanActivate();

    protected override Prompt? Next()
    {
        // While the expedition is changing, the active map isn't asked for and nothing is shown.
        if (Quest == null || _expeditionManager.IsChangingExpedition()) return null;
        var isHome = MapTypeHelper.IsBaseMap(Maps.GetActiveMapIndex());
        // As long as this quest is open, placing isn't prompted, not even at home.
        if (IsOpen(BACK_HOME_QUEST_ID))
            return !isHome && _homeArea.Button.Object.ActiveInHierarchy ? Say(SailHome(), TRANSLATION_KEY_GO_BASE) : null;
        return isHome ? Place() : null;
    }

    /// <summary>
    /// Two presses in a row: the home button until its sign is open, then the sail button on that
    /// sign.
    /// </summary>
    private Prompt SailHome() => Prompt.Press(_homeArea.Sign.IsOpen ? _homeArea.Sign.SailButton : _homeArea.Button).Lit();

    private Prompt? Place()
    {
        // Next has made sure of the quest before calling. Without an unfinished task or its
        // parameters there is no slot to point at.
        if (Quest!.GetFirstUnfinishedTaskModel()?.TaskInfo.TaskParameters is not { } wanted) return null;
        var (slotId, type) =
            (wanted.GetParam(TaskParameterConstants.DECORATION_SLOT_ID), wanted.GetIntParam(TaskParameterConstants.DECORATION_ITEM_TYPE));
        if (Items.FirstOrDefault(item => item.Definition.Id == slotId) is not { } slot || !_decorationManager.IsAnyUnPlacedItemExist(type))
            return null;
        if (_decorationManager.GetSlotModel(slotId).State == DecorationItemSlotState.Full) return null;
        // A slot without a behaviour gives null here, which also differs from false, so it is
        // treated like a locked one.
        if (_decorationManager.GetDecorationSlotItemBehaviour(slot)?.Locked() != false) return null;
        if (Window<DecorationPopup>() is not { } window) return Say(Prompt.TapGround(slot), TRANSLATION_KEY_SPOT);
        // Once the chosen type matches, the card prompt gives way to the place button. Another
        // card chosen meanwhile brings the card prompt back.
        if (window.ChosenType == type)
            return window.PlaceButton.Object.ActiveInHierarchy ? Say(Prompt.Press(window.PlaceButton).Lit(), TRANSLATION_KEY_PLACE) : null;
        return window.FindCard(type) is { } card ? Say(Prompt.Press(card), TRANSLATION_KEY_SELECT) : null;
    }

    private static Prompt Say(Prompt prompt, string text) => prompt.Says(BubbleCharacter.Maren, text);
}
