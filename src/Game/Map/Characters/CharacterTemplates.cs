using System.Text.Json;
using BrindleCove.Game.Map.Characters.Animations;
using BrindleCove.Game.Map.Characters.Figures;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Characters.Views;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Characters;

/// <summary>
/// Builds people and what they carry from rows of the content. The name of a row is who it is, "figure" how they are drawn, and
/// "height" where what hangs over their head begins. Whoever goes at their own pace says with "stepSeconds" how long a step takes them.
/// Somebody flat has "pictures" in place of a figure: a sprite to "stand", and others that clips and the ground ask for, such as
/// "one" and "two" for the halves of a step and "shadow". Whoever has a "pastime" of their own doesn't stroll: that keeps them where they
/// are.
/// </summary>
public static class CharacterTemplates
{
    public const string Kind = "Character";

    /// <summary>Something that people carry; "picture" is one of the tools.</summary>
    private const string ItemKind = "CharacterItem";

    /// <summary>What one does when one has time.</summary>
    private static readonly string[] Pastimes = ["Sit", "Stretch", "Look"];

    private const float StepSeconds = 0.32f;

    /// <summary>What clips call a body that is one picture.</summary>
    private const string BodyName = "body";

    // Where somebody flat holds things: so far before them, and at that share of their height.
    private const float HandReach = 0.25f;
    private const float HandHeight = 0.35f;

    /// <summary>Its pictures are those of the interface, measured in the pixels of a screen.</summary>
    private const float ProgressBarScale = 0.8f / Sprite.WorldPixelsPerUnit;

    /// <summary>Over the hair.</summary>
    private const float ProgressBarLift = 0.25f;

    /// <summary>The body without its thin parts: a tap beside it is meant for what stands behind.</summary>
    private static readonly Vector2[] Outline =
        [new(-0.35f, 0), new(-0.45f, 1), new(-0.3f, 1.6f), new(0.3f, 1.6f), new(0.45f, 1), new(0.35f, 0)];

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
        var step = row.Fields.TryGetProperty("stepSeconds", out var own) ? own.GetSingle() : StepSeconds;
        var player = character.Object.Add<StatePlayer>(); // beside the body: it moves its parts and calls the methods of its neighbours
        CharacterView view = row.Fields.TryGetProperty("pictures", out var pictures)
            ? AddFlatBody(builder, character, pictures, step)
            : AddBodyOfParts(builder, character, row.Fields.GetProperty("figure").GetString()!, step);
        (character.AnimationController.View, character.AnimationController.Player) = (view, player);
        AddCollider(character, view);
        AddIdling(character, view, row.Fields.TryGetProperty("pastime", out var pastime) ? pastime.GetString() : null);
        return character;
    }

    private static MeshCharacterView AddBodyOfParts(Builder builder, CharacterController character, string figure, float step)
    {
        var body = character.Object;
        var (rig, shadow) = (body.Add<Rig>(), body.Add<SpriteRenderer>());
        (rig.SortingLayer, shadow.SortingLayer) = (MapLayers.MapItem, MapLayers.Shadow);
        var view = body.Add<MeshCharacterView>();
        var attachments = body.Add<CharacterMapAttachmentsController>();
        attachments.MeshCharacterView = view;
        (view.Renderer, view.ShadowSpriteRenderer, view.MapAttachmentsController, view.Figure) = (rig, shadow, attachments, figure);

        var gait = new Gait(step, step / 2);
        var animations = body.Add<MeshCharacterAnimationController>();
        (animations.Gait, animations.WorkProgressBarRenderer) = (gait, NewProgressBar(builder, character));
        character.AnimationController = animations;
        var moves = body.Add<CharacterMoveController>();
        (moves.AnimationController, moves.Gait) = (animations, gait);
        return view;
    }

    private static SpriteCharacterView AddFlatBody(Builder builder, CharacterController character, JsonElement pictures, float step)
    {
        var (picture, shadow) = (builder.New<SpriteRenderer>(BodyName, character.Transform), character.Object.Add<SpriteRenderer>());
        (picture.SortingLayer, shadow.SortingLayer) = (MapLayers.MapItem, MapLayers.Shadow);
        var view = character.Object.Add<SpriteCharacterView>();
        (view.Renderer, view.ShadowSpriteRenderer) = (picture, shadow);
        view.SpriteNames = pictures.EnumerateObject().ToDictionary(look => look.Name, look => look.Value.GetString()!);
        view.RotationRoot = builder.New("RotationRoot", character.Transform).Transform;
        view.Hand = builder.New("Hand", view.RotationRoot).Transform;
        view.Hand.LocalPosition = new(-HandReach, character.BubbleAnchor.LocalPosition.Y * HandHeight, 0);

        var animations = character.Object.Add<SpriteCharacterAnimationController>();
        animations.Gait = new Gait(step, step);
        character.AnimationController = animations;
        var moves = character.Object.Add<SpriteCharacterMoveController>();
        (moves.AnimationController, moves.MoveStepDuration) = (animations, step);
        return view;
    }

    private static WorkProgressBar NewProgressBar(Builder builder, CharacterController character)
    {
        var bar = builder.New<WorkProgressBar>("WorkProgress", character.Transform);
        bar.Transform.LocalPosition = character.BubbleAnchor.LocalPosition + new Vector3(0, ProgressBarLift, 0);
        bar.Transform.LocalScale = new(ProgressBarScale);
        var (track, fill) = (bar.Object.Add<SpriteRenderer>(), bar.Object.Add<SpriteRenderer>());
        (track.SortingLayer, fill.SortingLayer, fill.Order) = (MapLayers.MapUI, MapLayers.MapUI, 1);
        (track.Sprite, fill.Sprite) = (Pictures.Ui("bar-track"), Pictures.Ui("bar-fill"));
        (bar.Track, bar.Fill) = (track, fill);
        return bar;
    }

    private static void AddIdling(CharacterController character, CharacterView view, string? ownPastime)
    {
        var idling = character.Object.Add<DefaultIdleBehaviour>();
        (idling.CharacterController, idling.IdleAnimationNames, idling.IsSettled) =
            (character, ownPastime == null ? Pastimes : [ownPastime], ownPastime != null);
        var restoring = character.Object.Add<CharacterRestorableAnimationBehaviour>();
        (restoring.CharacterController, restoring.View) = (character, view);
    }

    private static void AddCollider(CharacterController character, CharacterView view)
    {
        var outline = character.Object.Add<PolygonCollider>();
        (outline.Vertices, outline.DrawnBy, view.Outline) = (Outline, view.Body, outline);
        var touch = character.Object.Add<CharacterCollider>();
        (touch.CharacterName, touch.Collider) = (character.Object.Name, outline);
    }
}
