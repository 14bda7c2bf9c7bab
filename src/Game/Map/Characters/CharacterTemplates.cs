using BrindleCove.Game.Map.Characters.Animations;
using BrindleCove.Game.Map.Characters.Figures;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Characters.Views;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Characters;

/// <summary>
/// Builds people and what they carry from rows of the content. The name of a row is who it is, "figure" how he is drawn, and
/// "height" where what hangs over his head begins. Whoever goes at his own pace says with "stepSeconds" how long a step takes him.
/// </summary>
public static class CharacterTemplates
{
    public const string Kind = "Character";

    /// <summary>Something that people carry; "picture" is one of the tools.</summary>
    public const string ItemKind = "CharacterItem";

    /// <summary>What one does when one has time.</summary>
    private static readonly string[] Pastimes = ["Sit", "Stretch", "Look"];

    private const float StepSeconds = 0.32f;

    /// <summary>Its pictures are those of the interface, measured in the pixels of a screen.</summary>
    private const float ProgressBarScale = 0.8f / Sprite.WorldPixelsPerUnit;

    /// <summary>Over the hair.</summary>
    private const float ProgressBarLift = 0.25f;

    /// <summary>The body without its thin parts: a tap beside it is meant for what stands behind.</summary>
    private static readonly Vector2[] Outline = [new(-0.35f, 0), new(-0.45f, 1), new(-0.3f, 1.6f), new(0.3f, 1.6f), new(0.45f, 1), new(0.35f, 0)];

    public static void Register()
    {
        Templates.AddKind(Kind, NewCharacter);
        Templates.AddKind(ItemKind, NewItem);
    }

    private static CharacterItem NewItem(Builder builder, AssetRow row)
    {
        var item = builder.New<CharacterItem>(row.Name);
        (item.Renderer, item.Picture) = (item.Object.Add<SpriteRenderer>(), row.Fields.GetProperty("picture").GetString()!);
        return item;
    }

    private static CharacterController NewCharacter(Builder builder, AssetRow row)
    {
        var character = builder.New<CharacterController>(row.Name);
        character.BubbleAnchor = builder.New("BubbleAnchor", character.Transform).Transform;
        character.BubbleAnchor.LocalPosition = new(0, row.Fields.GetProperty("height").GetSingle(), 0);
        var view = AddView(character.Object, row.Fields.GetProperty("figure").GetString()!);
        var step = row.Fields.TryGetProperty("stepSeconds", out var own) ? own.GetSingle() : StepSeconds;
        var gait = new Gait(step, step / 2);
        var animations = AddAnimations(builder, character, view, gait);
        var moves = character.Object.Add<CharacterMoveController>();
        (moves.AnimationController, moves.Gait) = (animations, gait);
        AddCollider(character, view);
        AddIdling(character, view);
        return character;
    }

    private static MeshCharacterView AddView(SceneObject body, string figure)
    {
        var (rig, shadow) = (body.Add<Rig>(), body.Add<SpriteRenderer>());
        (rig.SortingLayer, shadow.SortingLayer) = (MapLayers.MapItem, MapLayers.Shadow);
        var view = body.Add<MeshCharacterView>();
        var attachments = body.Add<CharacterMapAttachmentsController>();
        attachments.MeshCharacterView = view;
        (view.Renderer, view.ShadowSpriteRenderer, view.MapAttachmentsController, view.Figure) = (rig, shadow, attachments, figure);
        return view;
    }

    private static MeshCharacterAnimationController AddAnimations(Builder builder, CharacterController character, MeshCharacterView view, Gait gait)
    {
        // The player stands beside the rig: it moves its joints and calls the methods of its neighbours.
        var player = character.Object.Add<StatePlayer>();
        var animations = character.Object.Add<MeshCharacterAnimationController>();
        (animations.MeshCharacterView, animations.Player, animations.Gait) = (view, player, gait);
        animations.WorkProgressBar = NewProgressBar(builder, character);
        character.AnimationController = animations;
        return animations;
    }

    private static WorkProgressBar NewProgressBar(Builder builder, CharacterController character)
    {
        var bar = builder.New<WorkProgressBar>("WorkProgress", character.Transform);
        bar.Transform.LocalPosition = character.BubbleAnchor.LocalPosition + new Vector3(0, ProgressBarLift, 0);
        bar.Transform.LocalScale = new(ProgressBarScale);
        var (track, fill) = (bar.Object.Add<SpriteRenderer>(), bar.Object.Add<SpriteRenderer>());
        (track.SortingLayer, fill.SortingLayer, fill.Order) = (MapLayers.MapUI, MapLayers.MapUI, 1);
        (bar.Track, bar.Fill) = (track, fill);
        return bar;
    }

    private static void AddIdling(CharacterController character, MeshCharacterView view)
    {
        var idling = character.Object.Add<DefaultIdleBehaviour>();
        (idling.CharacterController, idling.IdleAnimationNames) = (character, Pastimes);
        var restoring = character.Object.Add<CharacterRestorableAnimationBehaviour>();
        (restoring.CharacterController, restoring.MeshCharacterView) = (character, view);
    }

    private static void AddCollider(CharacterController character, MeshCharacterView view)
    {
        var outline = character.Object.Add<PolygonCollider>();
        (outline.Vertices, outline.DrawnBy) = (Outline, view.Renderer);
        var touch = character.Object.Add<CharacterCollider>();
        (touch.CharacterName, touch.Collider) = (character.Object.Name, outline);
    }
}
