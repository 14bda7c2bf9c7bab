using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Map;
using BrindleCove.Game.Story.Bubbles;
using BrindleCove.Game.Story.Cutscenes.Overlay;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Story;

/// <summary>What the story adds to the main scene.</summary>
public static class StoryScene
{
    /// <summary>Bubbles and arrows lie over those of the map and below the counters.</summary>
    private const int BubblesOrder = -9;

    /// <summary>Arrows that stay wait behind the bubbles of the map: those were asked for.</summary>
    private const int StandingArrowsOrder = -11;

    /// <summary>After the scene no counter and no button stands there.</summary>
    private const float LeftOfSettings = -150;
    private const float SkipWidth = 270; // long words of other languages keep the size of short ones
    private const float SkipHeight = 72;

    /// <summary>Call it before the container for popups stands on the canvas: windows open over the story.</summary>
    /// <returns>The card that names an island.</returns>
    public static MapDescriptorCinematic AddTo(SceneBuilder b, Canvas canvas)
    {
        var overMap = b.New<Canvas>("SpeechBubbles");
        (overMap.Order, overMap.HangsOverWorld) = (BubblesOrder, true);
        var dots = b.New<PathDots>("PathDots", NewLayer(b, overMap, "Path")).Filling();
        var arrows = b.Group(overMap, "Arrows").Filling();
        AddBubbles(b, overMap);
        var standingArrows = b.New<Canvas>("StandingArrows");
        (standingArrows.Order, standingArrows.HangsOverWorld) = (StandingArrowsOrder, true);

        // Each moves at its own time, and none has the others drawn anew.
        var dialogues = NewLayer(b, canvas, "DialogueContainer");
        BookPage.AddTo(b, NewLayer(b, canvas, "BookPage"));
        FoundThing.AddTo(b, NewLayer(b, canvas, "FoundThing"));
        var choices = NewLayer(b, canvas, "ChoiceContainer");
        AddFade(b, NewLayer(b, canvas, "CutsceneFade"));
        AddLastWords(b, NewLayer(b, canvas, "LastWords"));
        var skip = NewLayer(b, canvas, "CutsceneSkip");
        AddSkipButton(b, skip);
        var card = AddTitleCard(b, NewLayer(b, canvas, "TitleCard"));
        var screenArrows = NewLayer(b, canvas, "ScreenArrows");
        card.MakeWay = [.. new Component[] { arrows, standingArrows, screenArrows, skip }.Select(layer => layer.Object.Add<CanvasGroup>())];
        arrows.Object.Get<CanvasGroup>()!.SecondsToNotice = MapTouchScene.SecondsToNotice;
        b.Container.BindSelf<StoryLayers>()
            .AsInstance(new StoryLayers(dialogues, choices, arrows, standingArrows.RectTransform, screenArrows, dots));
        return card;
    }

    private static RectTransform NewLayer(Builder b, Canvas canvas, string name) =>
        b.New<Canvas>(name, canvas.Transform).Filling().RectTransform;

    private static void AddBubbles(SceneBuilder b, Canvas canvas)
    {
        var handler = canvas.Object.Add<SpeechBubbleCanvasHandler>();
        handler.SpeechBubbleSkipButton = b.TapArea<Button>(canvas, "SpeechBubbleSkipButton");
        handler.CanvasRT = b.Group(canvas, "Bubbles").Filling();
        b.Container.BindSelf<SpeechBubbleCanvasHandler>().AsInstance(handler);
    }

    /// <summary>Call it when the counters stand on the canvas: bars that slide over buttons would cut them in half.</summary>
    /// <param name="b">Builds the scene.</param>
    /// <param name="canvas">Where the counters stand.</param>
    /// <param name="card">The bars make way for it: they would cut its picture, and lie below its words.</param>
    public static void AddBars(SceneBuilder b, Canvas canvas, MapDescriptorCinematic card)
    {
        var layer = NewLayer(b, canvas, "CutsceneBars");
        layer.MoveToBack();
        var bars = layer.Object.Add<CutsceneBlackBarsComponent>();
        bars.Animator = layer.Object.Add<StatePlayer>();
        bars.Animator.Graph = CutsceneBlackBarsComponent.CreateGraph();
        AddBar(b, layer, "Top", 1);
        AddBar(b, layer, "Bottom", 0);
        card.MakeWay = [.. card.MakeWay, layer.Object.Add<CanvasGroup>()];
    }

    private static void AddBar(Builder b, RectTransform layer, string name, float edge)
    {
        var bar = b.New<Canvas>(name, layer).Object.Add<DuskBar>(); // alone, it isn't drawn while it waits outside the window
        (bar.IsOnTop, bar.TakesTouches) = (edge > 0, false);
        var rect = bar.RectTransform;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0, edge), new(1, edge), new(0.5f, edge));
        rect.SizeDelta = new(0, CutsceneBlackBarsComponent.Height);
    }

    private static void AddFade(SceneBuilder b, RectTransform layer)
    {
        var fade = layer.Object.Add<CutsceneFadeComponent>();
        var cover = b.Group(layer, "Cover").Filling();
        (fade.Canvas, fade.Image) = (cover.Object, b.New<CircleVeil>("Veil", cover).Filling());
        fade.Text = b.Label(cover, TextStyle.On(Ink.OnCounter, 56), "", 1300, 240).At(Align.MiddleCenter);
        cover.Object.SetActive(false);
        b.Container.BindSelf<CutsceneFadeComponent>().AsInstance(fade);
    }

    private static void AddLastWords(SceneBuilder b, RectTransform layer)
    {
        var lastWords = layer.Object.Add<LastWords>();
        lastWords.Picture = b.TapArea<Button>(layer, "LastPicture");
        lastWords.Canvas = lastWords.Picture.Object;
        var words = b.Group(lastWords.Picture, "Words").Sized(1500, 460).At(Align.UpperCenter, 130, -70); // in the sky beside the lamp
        lastWords.Words = words.Object.Add<CanvasGroup>();
        lastWords.Title = b.CardTitle(words);
        lastWords.Lines = b.Label(words, TextStyle.On(Ink.OnCounter, 46), "", 1300, 130).At(Align.UpperCenter, 0, -282);
        lastWords.Names = b.Label(lastWords.Picture, TextStyle.On(Ink.OnCounter, 46), "", 1000, 400).At(Align.UpperCenter, 130, -110);
        lastWords.TouchMark = Bobbing.AddArrow(b, lastWords.Picture, Align.LowerCenter, 0, 40).Named("LastTouch").Object;
        lastWords.Canvas.SetActive(false);
        b.Container.BindSelf<LastWords>().AsInstance(lastWords);
    }

    private static void AddSkipButton(SceneBuilder b, RectTransform layer)
    {
        var skip = layer.Object.Add<CutsceneSkipButton>();
        var shield = b.New<Image>("LateClicks", layer).Sized(SkipWidth, SkipHeight); // behind the button: the next scene may have begun
        var button = b.Button(layer, ButtonColor.Grey, CutsceneSkipButton.Skip, SkipWidth, SkipHeight).Named("SkipCutsceneButton");
        button.Object.SetActive(false);
        foreach (var part in (Component[])[button, shield]) part.At(Align.UpperRight, LeftOfSettings, -10);
        shield.Color = Color.Clear;
        shield.Object.SetActive(false);
        (skip.Button, skip.Canvas, skip.Shield) = (button, button.Object, shield.Object);
    }

    private static MapDescriptorCinematic AddTitleCard(SceneBuilder b, RectTransform layer)
    {
        var card = layer.Object.Add<MapDescriptorCinematic>();
        var content = b.Group(layer, "Content").Filling();
        card.Content = content.Object.Add<CanvasGroup>();
        card.Content.BlocksTouches = false;
        b.New<TitleBand>("Band", content).Filling().TakesTouches = false;
        var words = b.Group(content, "Words").Sized(1500, 400).CenteredAt(Align.LowerCenter, 0, 196); // on the sea before the island
        card.TitleText = b.CardTitle(words);
        card.InfoText = b.Label(words, TextStyle.On(Ink.OnCounter, 42), "", 1300, 60).At(Align.MiddleCenter, 0, -82);
        card.TouchMark = Bobbing.AddArrow(b, words, Align.MiddleCenter, 0, -152).Object;
        b.Container.BindSelf<FirstPicture>().AsObject().Single();
        b.Container.BindSelf<PartyPortrait>().AsObject().Single();
        b.Container.BindSelf<MapDescriptorCinematic>().AsInstance(card);
        return card;
    }

    /// <summary>Its letters settle on a flat arc, one after the other. A line parts it from what is written below.</summary>
    private static AnimatedTextLabel CardTitle(this Builder b, Component parent)
    {
        var title = b.New<AnimatedTextLabel>("Title", parent.Transform);
        b.Divider(parent, 620).At(Align.MiddleCenter, 0, -34);
        (title.Style, title.TakesTouches, title.FitFontSize) = (TextStyle.On(Ink.OnCounter, 118), false, (80, 118));
        (title.raidus, title.animateWhenShown, title.characterAnimationDuration) = (9000, true, 0.6f);
        title.delayCurve = Curve.Straight((0, 0), (20, 0.9f));
        title.yCurve = new(new(0, 60), new(1, 0, Ease.OutBack));
        title.scaleCurve = new(new(0, 0.6f), new(1, 1, Ease.OutBack));
        return title.Sized(1500, 150).At(Align.MiddleCenter, 0, 54);
    }
}
