using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Economy.Energy.Rest;

/// <summary>The party sits down where it is, in sight of the player, and gets up again when somebody wants to stroll.</summary>
public sealed class PartyBreak
{
    private const string Sit = "Sit";

    /// <summary>Behind a window nobody is seen.</summary>
    private const float SecondsBetweenLooks = 0.2f;

    private const int LooksForWork = 40;

    /// <summary>As long as the clip.</summary>
    private const float SecondsOfRest = 7;

    private const float CameraSeconds = 0.6f;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly ICharacterMoveManager _characterMoveManager = null!;
    [Inject] private readonly CharacterAnimationManager _characterAnimationManager = null!;
    [Inject] private readonly IMapItemRemoveManager _removeManager = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;
    [Inject] private readonly ICameraController _cameraController = null!;

    /// <summary>
    /// As soon as the window has gone, and whoever works has finished. If that takes long, or a scene begins, nobody thinks of it any more.
    /// </summary>
    public void Begin() => Begin(LooksForWork);

    private void Begin(int looks) => Tween.Delay(SecondsBetweenLooks, () =>
    {
        if (_cutscenePlayQueue.IsPlaying() || _cutscenePlayQueue.IsWaitingPlaying()) return; // it waits for whoever is on their way
        if (_popupManager.IsAnyPopupOpen()) Begin(looks);
        else if (_removeManager.IsQueueEmpty()) SitDown();
        else if (looks > 0) Begin(looks - 1);
    });

    private void SitDown()
    {
        var party = ICharacterManager.MainCharacterList.Select(_characterManager.GetCharacterController)
            .OfType<CharacterController>().ToList();
        foreach (var person in party)
        {
            _characterMoveManager.StopCharacter(person);
            KeepFromStrolling(person);
            _characterAnimationManager.PlayCustomStartAnimation(person, Sit, null);
        }

        if (party.Count > 0 && !party.Exists(IsInSight))
            _cameraController.CameraPositionController.MoveToPosition(party[0].Transform.Position, CameraSeconds, null, Ease.InOutSine);
    }

    private static void KeepFromStrolling(CharacterController person)
    {
        if (person.Object.Get<DefaultIdleBehaviour>() is not { } idling) return;
        idling.LockBin.Add(Sit);
        Tween.Delay(SecondsOfRest, () =>
        {
            if (idling.IsAlive()) idling.LockBin.Remove(Sit);
        });
    }

    private bool IsInSight(CharacterController person) =>
        new Rect(0, 0, Screen.Size.X, Screen.Size.Y).Contains(_cameraController.GetCamera().WorldToScreen(person.Transform.Position));
}
