using System.Collections;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Animations;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Characters.Views;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;

namespace BrindleCove.Game.Story.TitleCards;

/// <summary>
/// The party while an island's first picture stands, and nobody else: round the thing that they have found, or side by side. Only their
/// bodies are there: for the game and its saves they stay where they were.
/// </summary>
public sealed class PartyPortrait
{
    private const string LockName = "FirstPicture";
    private const string Greeting = "Wave";

    /// <summary>Nobody sets out sooner, and whoever has waited so long needn't begin anew.</summary>
    private const float SecondsBeforeStrolls = 4.8f;
    private const float SecondsBeforeActing = 1.2f;
    private const float SecondsBetweenActs = 4.5f;

    /// <summary>In units. Whoever is farther from their place appears there.</summary>
    private const float FarthestRun = 4;

    /// <summary>From Maren to Arlen and Tobo, from the best picture on: shoulder to shoulder, and nobody before anybody else.</summary>
    private static readonly Vector2I[][] Rows =
    [
        [new(0, 0), new(1, -1), new(-1, 1)],
        [new(0, 0), new(2, -1), new(-1, 1)],
        [new(0, 0), new(-1, 1), new(1, -1)],
        [new(0, 0), new(-1, 2), new(1, -1)],
    ];

    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly CharacterAnimationManager _characterAnimationManager = null!;
    [Inject] private readonly MapSortingManager _mapSortingManager = null!;
    [Inject] private readonly StrollingPlaces _strollingPlaces = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    private readonly List<Sitter> _sitters = [];
    private readonly List<CharacterController> _hidden = [];
    private readonly List<Routine> _acting = [];
    private Routine? _hiding;
    private Routine? _staying;

    /// <summary>Somebody in the picture, and what has to be given back to them.</summary>
    private sealed record Sitter(CharacterController Person, float Rotation, float PosedRotation);

    /// <summary>Where there is no room for a row they stay as they are.</summary>
    /// <param name="vista">What the picture should be, if the island has one.</param>
    /// <returns>It is that.</returns>
    public bool Begin(Vista? vista)
    {
        End(0);
        var party = ICharacterManager.MainCharacterList.Select(_characterManager.GetCharacterController).ToList();
        if (party.Find(person => person != null) is not { } first) return false;
        _hiding = Routine.Start(HideOthers());
        if (party.Exists(person => person?.MoveController.IsMoving() == true)) return false;
        var isComposed = vista != null && IsThere(vista);
        if (isComposed) Gather(party, vista!);
        else if (_strollingPlaces.FindRow(first.GetModel().CellPosition, Rows) is var (middle, row)) LineUp(party, middle, row);
        else return false;
        _staying = Routine.Start(Stay());
        return isComposed;
    }

    /// <summary>They hurry back, unless the story calls them already.</summary>
    public void End(float seconds)
    {
        foreach (var act in _acting) act.Stop();
        _acting.Clear();
        _hiding?.Stop();
        _staying?.Stop();
        (_hiding, _staying) = (null, null);
        foreach (var sitter in _sitters) Release(sitter, seconds);
        _sitters.Clear();
        foreach (var person in _hidden.Where(person => person.IsAlive() && person.Object.ActiveInHierarchy && person.View.IsVisible))
            person.AnimationController.FadeIn(() => { });
        _hidden.Clear();
    }

    /// <summary>Some come only after the picture has begun.</summary>
    private IEnumerator HideOthers()
    {
        while (true)
        {
            for (var i = 0; i < _characterManager.Present.Count; i++)
            {
                var other = _characterManager.Present[i];
                if (ICharacterManager.MainCharacterList.Contains(other.GetModel().TemplateName)) continue;
                other.AnimationController.SetColor(MapConstants.TransparentColor);
                if (!_hidden.Contains(other)) _hidden.Add(other);
            }

            yield return null;
        }
    }

    /// <summary>The player may have changed the place since: what they look at is gone, or something stands where they would.</summary>
    private bool IsThere(Vista vista)
    {
        var items = _mapLoadManager.GetActiveMap()!.MapItemsController;
        return items.GetMapItemAtCell(vista.Subject) != null
            && Array.TrueForAll(vista.Party, pose => items.GetMapItemAtCell(CellOf(vista.PlaceOf(pose))) is not { } item || !vista.Shows(item.Definition.Rect));
    }

    private void Gather(List<CharacterController?> party, Vista vista)
    {
        foreach (var (i, pose) in vista.Party.Index())
        {
            if (party[i] is not { } person) continue;
            Place(person, vista.PlaceOf(pose), pose.Right < 0);
            _acting.Add(Routine.Start(Act(person, pose.Clip)));
        }
    }

    private void LineUp(List<CharacterController?> party, Vector2I middle, Vector2I[] row)
    {
        var center = row.Average(step => step.X - step.Y);
        for (var i = 0; i < party.Count; i++)
        {
            if (party[i] is { } person) Place(person, CellPlaces.CenterOf(middle + row[i]), row[i].X - row[i].Y <= center);
        }

        if (party[0] is { } host) _acting.Add(Routine.Start(Act(host, Greeting)));
    }

    private void Place(CharacterController person, Vector3 place, bool isOnLeft)
    {
        var model = person.GetModel();
        var rotation = (isOnLeft ? CharacterFacing.RightDown : CharacterFacing.LeftDown).ToRotation();
        _sitters.Add(new(person, model.TargetRotation, rotation));
        person.Transform.Position = place;
        model.TargetRotation = rotation;
        var view = person.AnimationController.View;
        view.SetRefreshLock(true);
        if (_mapSortingManager.TryGetValueOfPerson(CellOf(place), out var order)) view.Body.Order = order;
    }

    private static Vector2I CellOf(Vector3 place) => new((int)MathF.Floor(place.X), (int)MathF.Floor(place.Z));

    private IEnumerator Stay()
    {
        yield return Wait.Seconds(SecondsBeforeStrolls);
        foreach (var sitter in _sitters.Where(sitter => sitter.Person.IsAlive()))
            sitter.Person.Object.Get<DefaultIdleBehaviour>()?.LockBin.Add(LockName);
    }

    /// <summary>Again and again. What takes longer ends first.</summary>
    private IEnumerator Act(CharacterController person, string clip)
    {
        yield return Wait.Seconds(SecondsBeforeActing);
        while (person.IsAlive())
        {
            if (person.AnimationController.Player.Current().Name != CharacterStates.CustomStart)
                _characterAnimationManager.PlayCustomStartAnimation(person, clip, null);
            yield return Wait.Seconds(SecondsBetweenActs);
        }
    }

    private static void Release(Sitter sitter, float seconds)
    {
        var (person, rotation, posed) = sitter;
        if (!person.IsAlive()) return;
        person.Object.Get<DefaultIdleBehaviour>()?.LockBin.Remove(LockName);
        var view = person.AnimationController.View;
        view.SetRefreshLock(false);
        view.Refresh();
        var model = person.GetModel();
        if (model.TargetRotation == posed) model.TargetRotation = rotation;
        if (person.MoveController.IsMoving() || !person.Object.ActiveInHierarchy) return;
        var (from, place) = (person.Transform.Position, CellPlaces.CenterOf(model.CellPosition));
        if (seconds <= 0 || from == place)
        {
            person.Transform.Position = place;
            return;
        }

        if (Vector3.Distance(from, place) > FarthestRun)
        {
            person.Transform.Position = place;
            person.AnimationController.FadeIn(() => { });
            return;
        }

        person.AnimationController.PlayRunAnimation();
        Tween.Value(0f, 1, seconds, share =>
        {
            if (IsFree()) person.Transform.Position = Vector3.Lerp(from, place, share);
        }).On(person).OnComplete(() =>
        {
            if (IsFree() && person.AnimationController.Player.Current().Name == CharacterStates.Run)
                person.AnimationController.PlayIdleAnimation();
        });

        // Whoever has been sent somewhere else goes there from where they are.
        bool IsFree() => !person.MoveController.IsMoving() && CellPlaces.CenterOf(model.CellPosition) == place;
    }
}
