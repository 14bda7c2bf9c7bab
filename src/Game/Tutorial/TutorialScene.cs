/*
 * Builds the tutorial's overlay in code and binds its parts in the container. AddTo makes one
 * canvas and puts into it a touch shield, two focus masks, two speech bubbles, an arrow and two
 * hands; all but the shield get a nested canvas from NewLayer. AddMask, AddBubble and AddPointer
 * lay out a part and fill the properties that its component leaves to the builder, while AddArrow
 * and NewHand add what is special to their kind of pointer. The bubbles share one class, as do the
 * hands, so binding ids tell them apart.
 */
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Story;
using BrindleCove.Game.Tutorial.Idle;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial;

/// <summary>What lessons point with, and the hand for whoever rests. It lies in front of windows, since both explain those, too.</summary>
public static class TutorialScene
{
    private const int CanvasOrder = 5;
    private const float HandSize = 108;

    /// <summary>
    /// The quest number becomes the key in HandItems. Two quests show the same feed icon, yet each
    /// gets an object of its own.
    /// </summary>
    private static readonly (int Quest, string Icon)[] Goods =
        [(HandGoods.FarmCollect, "basket"), (HandGoods.FarmPlant, "wheat"), (HandGoods.Production, "feed"), (HandGoods.AnimalFeed, "feed")];

    private static readonly (BubbleCharacter Character, string Portrait)[] Speakers =
    [
        (BubbleCharacter.Maren, "maren-talk"), (BubbleCharacter.Arlen, "arlen-happy"), (BubbleCharacter.Bram, "bram-talk"),
        (BubbleCharacter.Chef, "chef-talk"),
    ];

    public static void AddTo(SceneBuilder b)
    {
        var canvas = b.New<Canvas>("TutorialCanvas");
        canvas.Order = CanvasOrder;
        b.Container.BindSelf<TouchShield>().AsInstance(b.New<TouchShield>(nameof(TouchShield), canvas.Transform).Filling());
        AddMask<TutorialCircularFocusComponent>(b, canvas).Image.IsRound = true;
        AddMask<TutorialRectangleFocusComponent>(b, canvas);
        // Only the upper bubble answers to ITeacher. Both can be asked for by their id, which
        // AddBubble binds.
        b.Container.Bind<ITeacher>().AsInstance(AddBubble(b, canvas, TutorialBubbleController.TopAnchored, Align.UpperCenter));
        AddBubble(b, canvas, TutorialBubbleController.BottomAnchored, Align.LowerCenter);
        AddArrow(b, canvas);
        // The lessons' hand is bound without an id and with its interfaces, the idle hand only
        // under its id. A plain request therefore gets the lessons' hand.
        b.Container.BindSelfAndInterfaces<TutorialHandController>().AsInstance(NewHand(b, canvas, "TutorialHand"));
        b.Container.BindSelf<TutorialHandController>().AsInstance(NewHand(b, canvas, IdleGuideManager.Hand)).Id(IdleGuideManager.Hand);
    }

    /// <summary>Each moves at its own time, and none has the others drawn anew.</summary>
    private static RectTransform NewLayer(Builder b, Canvas canvas, string name) =>
        b.New<Canvas>(name, canvas.Transform).Filling().RectTransform;

    private static T AddMask<T>(SceneBuilder b, Canvas canvas) where T : TutorialFocusComponent
    {
        var layer = NewLayer(b, canvas, typeof(T).Name);
        var mask = layer.Object.Add<T>();
        mask.Image = b.New<FocusVeil>("Veil", layer).Filling();
        mask.Canvas = mask.Image.Object;
        b.Container.BindSelf<T>().AsInstance(mask);
        return mask;
    }

    private static TutorialBubbleController AddBubble(SceneBuilder b, Canvas canvas, string id, Align edge)
    {
        var layer = NewLayer(b, canvas, id);
        // A point without size, pinned to the edge of the screen. The paper is centred on it, so
        // moving the point moves the whole bubble.
        var place = b.Group(layer, "Place").Sized(0, 0).At(edge);
        var bubble = layer.Object.Add<TutorialBubbleController>();
        var (sheet, head) = (TutorialBubbleController.Paper, TutorialBubbleController.Face);
        var paper = b.Slice(place, "bubble", sheet.Width, sheet.Height).Named("Bubble").CenteredAt(Align.MiddleCenter);
        bubble.Touches = paper.Object.Add<CanvasGroup>();
        // Lets touches pass through the paper to what lies behind it.
        bubble.Touches.BlocksTouches = false;
        (bubble.Content, bubble.BubbleRectTransform) = (paper.Object, place);
        bubble.Animator = paper.Object.Add<StatePlayer>();
        (bubble.Animator.Graph, bubble.Animator.IgnoresTimeScale) = (OverlayClips.CreateBubbleGraph(), true);

        // Sheet and head are measured from the same origin, so the difference of their corners is
        // the face's place on the paper. With the sheet at X 10 and the head at X 30, the face
        // would sit 20 from the paper's left edge.
        var face = b.New<RectMask>("Face", paper.Transform).Sized(head.Width, head.Height)
            .At(Align.LowerLeft, head.X - sheet.X, head.Y - sheet.Y);
        face.CornerRadius = 20;
        foreach (var (character, portrait) in Speakers)
            bubble.Portraits[character] = b.Picture(face, Pictures.FindPortrait(portrait), 167).At(Align.LowerCenter, 0, -6);
        bubble.Text = b.Label(paper, TextStyle.Heading.Sized(28).Aligned(Align.MiddleLeft), "", 436, 80).At(Align.MiddleRight, -26, 3);
        bubble.Text.FitFontSize = (21, 28);
        b.Container.BindSelf<TutorialBubbleController>().AsInstance(bubble).Id(id);
        return bubble;
    }

    private static void AddArrow(SceneBuilder b, Canvas canvas)
    {
        var arrow = AddPointer<TutorialArrowController>(b, canvas, "TutorialArrow");
        b.Picture(arrow.Animator, Pictures.Ui("guide-arrow"), TutorialArrowController.Size)
            .At(Align.LowerCenter).Object.Add<Bobbing>();
        b.Container.BindSelf<TutorialArrowController>().AsInstance(arrow);
    }

    private static TutorialHandController NewHand(SceneBuilder b, Canvas canvas, string name)
    {
        var hand = AddPointer<TutorialHandController>(b, canvas, name);
        hand.HandImage = b.Group(hand.Animator, "Hand").Sized(0, 0);

        // Drawn with its finger to the upper left; unturned it points down.
        var turn = b.Group(hand.HandImage, "Turn").Sized(0, 0);
        // Upper left lies at 135 degrees, counted anticlockwise from the right; 135 more make 270,
        // which is straight down. The turn has its own group, so HandImage keeps a rotation of
        // zero.
        turn.LocalEulerAngles = new(0, 0, 135);
        b.PointingHand(turn, HandSize);
        // A second group beside the one on the content, so the two alphas multiply. It starts at
        // 0, and the hand stays unseen until this is raised, even when the content has faded in.
        hand.Sight = hand.Root.Object.Add<CanvasGroup>();
        (hand.Sight.BlocksTouches, hand.Sight.Alpha) = (false, 0);
        hand.Goods = b.Group(hand.Animator, "Goods").Sized(0, 0);
        foreach (var (quest, icon) in Goods)
        {
            var item = b.Icon(hand.Goods, icon, 64).CenteredAt(Align.MiddleCenter, -14, 26);
            // All goods start hidden, so the hand carries nothing until one is switched on.
            item.Object.SetActive(false);
            hand.HandItems[quest] = item.Object;
        }

        return hand;
    }

    /// <summary>
    /// Nests three groups so that movements don't overwrite each other: Content takes the place,
    /// rotation, wobble and fade, Root the distance from the target and the scale that hides it,
    /// and Motion the clips.
    /// </summary>
    private static T AddPointer<T>(SceneBuilder b, Canvas canvas, string name) where T : TutorialPointer
    {
        var layer = NewLayer(b, canvas, name);
        // The component sits on the layer and not on the content, because TutorialPointer switches
        // the content off while hidden and must itself stay awake to switch it on again.
        var pointer = layer.Object.Add<T>();
        // Anchored to the lower left corner, since TutorialPointer.PlaceOf counts from there.
        // Another anchor would shift whatever is pointed at.
        var content = b.Group(layer, "Content").Sized(0, 0);
        (content.AnchorMin, content.AnchorMax) = (Vector2.Zero, Vector2.Zero);
        (pointer.CanvasRT, pointer.ContentTransform) = (layer, content);
        pointer.CanvasGroup = content.Object.Add<CanvasGroup>();
        pointer.CanvasGroup.BlocksTouches = false;
        pointer.Root = b.Group(content, "Root").Sized(0, 0);
        pointer.Animator = b.Group(pointer.Root, "Motion").Sized(0, 0).Object.Add<StatePlayer>();
        (pointer.Animator.Graph, pointer.Animator.IgnoresTimeScale) = (OverlayClips.CreatePointerGraph(), true);
        return pointer;
    }
}
