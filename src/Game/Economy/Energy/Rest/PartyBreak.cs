using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Economy.Energy.Rest;

/// <summary>The party sits down for some seconds, and one of them does so in sight of the player.</summary>
public sealed class PartyBreak
{
    private const string Sit = "Sit";

    /// <summary>Behind a window nobody is seen.</summary>
    private const float SecondsBetweenLooks = 0.2f;

    private const int MostLooks = 40;

    /// <summary>As long as the clip.</summary>
    private const float SecondsOfRest = 7;

    private const float CameraSeconds = 0.6f;

    /// <summary>At the edge of the screen, under the counters, nobody looks for them.</summary>
    private const float ShareOfEdge = 0.2f;

    /// <summary>So far whoever is hidden goes for a place in the open.</summary>
    private const int CellsToWalk = 10;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly ICharacterMoveManager _characterMoveManager = null!;
    [Inject] private readonly CharacterAnimationManager _characterAnimationManager = null!;
    [Inject] private readonly IMapItemRemoveManager _removeManager = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly StrollingPlaces _places = null!;
    [Inject] private readonly RestingPlayer _restingPlayer = null!;

    private double _askedAt;

    /// <summary>
    /// As soon as the window has gone, and whoever works has finished. If that takes long, a scene begins or they sail away, nobody
    /// thinks of it any more. A player who has gone on to something else meanwhile keeps their view.
    /// </summary>
    public void Begin()
    {
        _askedAt = Time.SceneNow + SecondClick.SecondsToCome; // the second half of a double click is nothing else
        Begin(MostLooks);
    }

    private void Begin(int looks) => Tween.Delay(SecondsBetweenLooks, () =>
    {
        if (_expeditionManager.IsChangingExpedition()) return;
        if (_cutscenePlayQueue.IsPlaying() || _cutscenePlayQueue.IsWaitingPlaying()) return; // it waits for whoever is on their way
        if (!_popupManager.IsAnyPopupOpen() && _removeManager.IsQueueEmpty()) SitDown();
        else if (looks > 0) Begin(looks - 1);
    });

    private void SitDown()
    {
        var party = ICharacterManager.MainCharacterList.Select(_characterManager.GetCharacterController)
            .OfType<CharacterController>().ToList();
        if (party.Count == 0) return;
        foreach (var person in party) _characterMoveManager.StopCharacter(person);
        var leader = party.Find(IsInView) ?? party[0];
        foreach (var person in party.Where(person => person != leader)) SitDown(person);
        SitDownInSight(leader);
    }

    /// <summary>Behind a tree or a roof the player would wait for it in vain.</summary>
    private void SitDownInSight(CharacterController person)
    {
        var here = person.GetModel().CellPosition;
        var seat = _places.FindSeat(person.GetModel(), CellsToWalk) ?? here;
        if (!IsInView(person) && !_restingPlayer.HasActedSince(_askedAt))
            _cameraController.CameraPositionController.MoveToPosition(CellPlaces.CenterOf(seat), CameraSeconds, null, Ease.InOutSine);
        if (seat == here) SitDown(person);
        else _characterMoveManager.MoveCharacter(person, seat, teleport: false, isUserMove: false, run: true, closeBubble: false,
            () => SitDown(person));
    }

    private void SitDown(CharacterController person)
    {
        KeepFromStrolling(person);
        _characterAnimationManager.PlayCustomStartAnimation(person, Sit, null);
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

    private bool IsInView(CharacterController person)
    {
        var (place, edge) = (_cameraController.GetCamera().WorldToScreen(person.Transform.Position), Screen.Size * ShareOfEdge);
        return new Rect(edge.X, edge.Y, Screen.Size.X - (2 * edge.X), Screen.Size.Y - (2 * edge.Y)).Contains(place);
    }
}
