using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Clearing;

namespace BrindleCove.Game.Economy.Energy.Rest;

/// <summary>The party sits down where it stands, and gets up again when somebody wants to stroll.</summary>
public sealed class PartyBreak
{
    private const string Sit = "Sit";

    /// <summary>Behind a window nobody is seen.</summary>
    private const float SecondsBetweenLooks = 0.2f;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly CharacterAnimationManager _characterAnimationManager = null!;
    [Inject] private readonly IMapItemRemoveManager _removeManager = null!;

    /// <summary>As soon as the window has gone.</summary>
    public void Begin() => Tween.Delay(SecondsBetweenLooks, () =>
    {
        if (_popupManager.IsAnyPopupOpen()) Begin();
        else if (_removeManager.IsQueueEmpty()) SitDown();
    });

    private void SitDown()
    {
        foreach (var name in ICharacterManager.MainCharacterList)
        {
            if (_characterManager.GetCharacterController(name) is { } person && !person.MoveController.IsMoving())
                _characterAnimationManager.PlayCustomStartAnimation(person, Sit, null);
        }
    }
}
