using System.Collections;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Animations;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Characters.Views;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Sorting;

namespace BrindleCove.Game.Story.TitleCards;

/// <summary>
/// The party side by side, turned to the player, while an island's first picture stands, and nobody else. Only their bodies are there:
/// for the game and its saves they stay where they were.
/// </summary>
public sealed class PartyPortrait
{
    private const string LockName = "FirstPicture";
    private const string Greeting = "Wave";
    /// <summary>Nobody sets out sooner, and whoever has waited so long needn't begin anew.</summary>
    private const float SecondsBeforeStrolls = 4.8f;
    private const float SecondsBeforeGreeting = 1.2f;
    private const float SecondsBetweenGreetings = 4.5f;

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

    private readonly List<Sitter> _sitters = [];
    private readonly List<CharacterController> _hidden = [];
    private Routine? _greeting;
    private Routine? _hiding;
    private Routine? _staying;

    /// <summary>Somebody in the picture, and what has to be given back to them.</summary>
    private sealed record Sitter(CharacterController Person, float Rotation, float PosedRotation);

    /// <summary>Where there is no room for a row they stay as they are.</summary>
    /// <param name="wish">The best cell for it, if the island has one. Else they stand near by.</param>
    public void Begin(Vector2I? wish)
    {
        End(0);
        var party = ICharacterManager.MainCharacterList.Select(_characterManager.GetCharacterController).ToList();
        if (party.Find(person => person != null) is not { } first) return;
        _hiding = Routine.Start(HideOthers());
        if (party.Exists(person => person?.MoveController.IsMoving() == true)) return;
        if (_strollingPlaces.FindRow(wish ?? first.GetModel().CellPosition, Rows) is not var (middle, row)) return;
        var center = row.Average(step => step.X - step.Y);
        for (var i = 0; i < party.Count; i++)
        {
            if (party[i] is { } person) Pose(person, middle + row[i], row[i].X - row[i].Y <= center);
        }

        _staying = Routine.Start(Stay());
        if (party[0] is { } host) _greeting = Routine.Start(Greet(host));
    }

    /// <summary>They hurry back, unless the story calls them already.</summary>
    public void End(float seconds)
    {
        _greeting?.Stop();
        _hiding?.Stop();
        _staying?.Stop();
        (_greeting, _hiding, _staying) = (null, null, null);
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

    private void Pose(CharacterController person, Vector2I cell, bool isOnLeft)
    {
        var model = person.GetModel();
        var rotation = (isOnLeft ? CharacterFacing.RightDown : CharacterFacing.LeftDown).ToRotation();
        _sitters.Add(new(person, model.TargetRotation, rotation));
        person.Transform.Position = CellPlaces.CenterOf(cell);
        model.TargetRotation = rotation;
        var view = person.AnimationController.View;
        view.SetRefreshLock(true);
        if (_mapSortingManager.TryGetValueOfPerson(cell, out var order)) view.Body.Order = order;
    }

    private IEnumerator Stay()
    {
        yield return Wait.Seconds(SecondsBeforeStrolls);
        foreach (var sitter in _sitters.Where(sitter => sitter.Person.IsAlive()))
            sitter.Person.Object.Get<DefaultIdleBehaviour>()?.LockBin.Add(LockName);
    }

    private IEnumerator Greet(CharacterController host)
    {
        yield return Wait.Seconds(SecondsBeforeGreeting);
        while (host.IsAlive())
        {
            _characterAnimationManager.PlayCustomStartAnimation(host, Greeting, null);
            yield return Wait.Seconds(SecondsBetweenGreetings);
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
