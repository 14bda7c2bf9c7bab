using System.Collections;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Animations;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Characters.Views;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Story.TitleCards;

/// <summary>
/// The party while an island's first picture stands, round the thing that they have found. Only their bodies are there: for the game and
/// its saves they stay where they were.
/// </summary>
public sealed class PartyPortrait
{
    private const string LockName = nameof(FirstPicture);

    /// <summary>Hardly anybody sets out sooner, and whoever has waited so long needn't begin anew.</summary>
    private const float SecondsBeforeStrolls = 4.8f;
    private const float SecondsBetweenActs = 4.5f;

    /// <summary>In units. Whoever is farther from their place fades with the painting, and appears there.</summary>
    private const float FarthestRun = 4;

    /// <summary>Their heights in units.</summary>
    private static readonly float[] Heights = [1.85f, 1.85f, 1.25f];

    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly CharacterAnimationManager _characterAnimationManager = null!;

    private readonly List<Sitter> _sitters = [];
    private readonly List<Routine> _acting = [];
    private readonly List<(CharacterView View, Material? Look)> _raised = [];
    private (Vector3 Middle, float Height) _view; // on which the painting lies
    private Routine? _lowering;
    private Routine? _staying;

    /// <summary>Somebody in the picture, and what has to be given back to them.</summary>
    private sealed record Sitter(CharacterController Person, string Clip, float Rotation, float PosedRotation);

    /// <param name="camera">Stands where it will stay.</param>
    /// <returns>Those who have come.</returns>
    public List<Standing> Begin(Vista vista, Light light, Camera camera)
    {
        End(0);
        _view = (MiddleOf(camera), camera.OrthographicSize);
        var standing = new List<Standing>();
        var (corner, scale) = Vista.Fill(camera.PixelSize);
        foreach (var (i, pose) in vista.Party.Index())
        {
            if (_characterManager.GetCharacterController(ICharacterManager.MainCharacterList[i]) is not { } person) continue;
            if (person.MoveController.IsMoving()) continue; // the story has sent them somewhere
            var pixel = corner + (pose.Feet * scale);
            Place(person, camera.OnGround(pixel with { Y = camera.PixelSize.Y - pixel.Y }), pose,
                light.On(pose.Feet, Heights[i] / Heights[0]));
            // whoever stands nearer to the viewer stands before the others
            person.AnimationController.View.Body.Order = PictureLayer.Behind + 1 + vista.Party.Count(other => other.Y < pose.Y);
            standing.Add(new(pose.Feet, Heights[i] * vista.Unit, person.AnimationController.View.Body));
            _acting.Add(Routine.Start(Act(person, pose.Clip)));
        }

        _staying = Routine.Start(Stay());
        return standing;
    }

    /// <summary>They hurry back, unless the story calls them already.</summary>
    public void End(float seconds)
    {
        foreach (var act in _acting) act.Stop();
        _acting.Clear();
        _staying?.Stop();
        _staying = null;
        foreach (var sitter in _sitters) Release(sitter, seconds);
        _lowering?.Stop();
        if (seconds > 0) _lowering = Routine.Start(Lower(seconds));
        else LowerNow();
        _sitters.Clear();
    }

    private void Place(CharacterController person, Vector3 place, Pose pose, Material light)
    {
        var model = person.GetModel();
        var rotation = pose.Looks.ToRotation();
        _sitters.Add(new(person, pose.Clip, model.TargetRotation, rotation));
        person.Transform.Position = place;
        model.TargetRotation = rotation;
        var view = person.AnimationController.View;
        view.SetRefreshLock(true);
        _raised.Add((view, view.Body.Material));
        view.Body.SortingLayer = MapLayers.MapUI;
        view.Body.Material = light;
    }

    /// <summary>Until it has gone the painting would cover them, if they took their place in the order of drawing again.</summary>
    private IEnumerator Lower(float seconds)
    {
        yield return Wait.Seconds(seconds);
        LowerNow();
    }

    private void LowerNow()
    {
        foreach (var (view, look) in _raised.Where(raised => raised.View.IsAlive()))
        {
            (view.Body.SortingLayer, view.Body.Material) = (MapLayers.MapItem, look);
            view.SetRefreshLock(false);
            view.Refresh();
        }

        _raised.Clear();
    }

    private IEnumerator Stay()
    {
        yield return Wait.Seconds(SecondsBeforeStrolls);
        foreach (var sitter in _sitters.Where(sitter => sitter.Person.IsAlive()))
            sitter.Person.Object.Get<DefaultIdleBehaviour>()?.LockBin.Add(LockName);
    }

    /// <summary>Again and again. What takes longer ends first.</summary>
    private IEnumerator Act(CharacterController person, string clip)
    {
        while (person.IsAlive())
        {
            if (person.AnimationController.Player.Current().Name != CharacterStates.CustomStart)
                _characterAnimationManager.PlayCustomStartAnimation(person, clip, null);
            yield return Wait.Seconds(SecondsBetweenActs);
        }
    }

    /// <summary>The view is free again and may go anywhere. Until the painting has gone, they stay in their place on it.</summary>
    private void FadeWithPainting(CharacterController person, float seconds, Action goHome)
    {
        var (body, animation, camera) = (person.Transform, person.AnimationController, Camera.Main!);
        var (size, fromMiddle) = (body.LocalScale, body.Position - _view.Middle);
        var height = _view.Height;
        Tween.Value(1f, 0, seconds, alpha =>
        {
            animation.SetColor(Color.White.WithAlpha(alpha));
            var nearness = camera.OrthographicSize / height;
            body.LocalScale = size * nearness;
            if (!person.MoveController.IsMoving()) body.Position = MiddleOf(camera) + (fromMiddle * nearness);
        }).Eased(Ease.InOutSine).On(person).OnComplete(() =>
        {
            body.LocalScale = size;
            goHome();
            animation.FadeIn(() => { });
        });
    }

    private static Vector3 MiddleOf(Camera camera) => camera.OnGround(camera.PixelSize / 2);

    private void Release(Sitter sitter, float seconds)
    {
        var (person, clip, rotation, posed) = sitter;
        if (!person.IsAlive()) return;
        // Many poses last for as long as somebody looks.
        if (person.AnimationController.Player.Current().Clip == clip) person.AnimationController.PlayIdleAnimation();
        person.Object.Get<DefaultIdleBehaviour>()?.LockBin.Remove(LockName);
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
            FadeWithPainting(person, seconds, () =>
            {
                if (IsFree()) person.Transform.Position = place;
            });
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
