namespace BrindleCove.Game.Story.Dialogues;

/// <summary>Where everything stands in a dialogue: people to the left and right, and before them what they say.</summary>
internal static class DialogueLayout
{
    private const float PanelWidth = 1720;
    private const float PanelHeight = 232;
    private const float PanelBottom = 26;

    /// <summary>The panel covers where the portraits end.</summary>
    private const float Floor = 140;

    /// <summary>The four stand equally far apart, so that nobody hides a face.</summary>
    private const float OuterPlace = 690;
    private const float InnerPlace = 230;
    private const float TagHeight = 78;

    /// <summary>So far from the middle of a place a face reaches.</summary>
    private const float FaceReach = 265;

    /// <summary>The same for the inner places: Tobo often stands there, and the brim of his hat sways.</summary>
    private const float HatReach = 300;

    /// <summary>Between the answers and whatever ends their room.</summary>
    internal const float Air = 20;
    private const float StageReach = StageFit.FullWidth / 2;

    /// <summary>Where the middle of the answers may lie, the best first. All are above the names.</summary>
    private static readonly float[] AnswersHeights = [600, 520, 680, 760, 840];
    private const float StepOfAnswers = 30;

    /// <summary>There the stage ends.</summary>
    private const float Ceiling = 974;

    private static readonly float[] Places = [-OuterPlace, -InnerPlace, InnerPlace, OuterPlace];

    public static DialogueUI Build(Builder b)
    {
        var dialogue = b.New<RectTransform>("DialogueUI").Filling().Object.Add<DialogueUI>();
        dialogue.Animator = dialogue.Object.Add<StatePlayer>();
        dialogue.Animator.Graph = DialogueClips.CreateGraph();
        b.New<BottomShade>("Shade", dialogue.Transform).Filling().TakesTouches = false;
        var people = b.Group(dialogue, "People").Filling();
        people.Pivot = new(0.5f, 0);
        var panel = b.Slice(dialogue, "dialogue-box", PanelWidth, PanelHeight).Named("Panel").At(Align.LowerCenter, 0, PanelBottom);
        panel.TakesTouches = false;
        var room = b.Group(dialogue, "AnswerRoom").Filling();
        room.Pivot = new(0.5f, 0);
        dialogue.Object.Add<StageFit>().Parts = [people, panel.RectTransform, room];
        AddSpeakers(b, dialogue, people, panel);
        AddTexts(b, dialogue, panel);

        var answers = b.Column(room, ChoiceButton.Spacing).CenteredAt(Align.LowerCenter, 0, AnswersHeights[0]).Named("Answers");
        dialogue.ChoiceArea = answers.Object.Add<ChoiceArea>();
        dialogue.ChoiceArea.Touches = answers.Object.Add<CanvasGroup>();
        dialogue.SkipSpeechButton = b.TapArea<Button>(dialogue, "NextSpeech");
        var staff = b.Group(dialogue, "CheatArea").Sized(900, 44).At(Align.UpperLeft, 28, -20);
        dialogue.DialogueIdText = b.Label(staff, TextStyle.On(Ink.OnCounter, 32).OneLine.Aligned(Align.MiddleLeft), "", 900, 44)
            .At(Align.MiddleLeft);
        dialogue.CheatArea = staff.Object;
        return dialogue;
    }

    /// <summary>The place for answers where they cover the least of the people on the island, and how much that is.</summary>
    /// <param name="room">See <see cref="FindRoomBesideFaces"/>.</param>
    /// <param name="size">Of all answers together.</param>
    /// <param name="figures">The people on the island, seen from the middle of the stage's lower edge.</param>
    internal static (Vector2 Place, float Covered) FindRoomForAnswers(
        (float From, float To) room, Vector2 size, IReadOnlyList<Rect> figures)
    {
        var (from, to) = room;
        var middle = (from + to) / 2;
        var (best, least) = (new Vector2(middle, AnswersHeights[0]), float.MaxValue);
        for (var way = 0f; way <= Math.Max(0, ((to - from - size.X) / 2) - Air); way += StepOfAnswers)
        {
            foreach (var x in (float[])[middle - way, middle + way])
            {
                foreach (var height in AnswersHeights)
                {
                    var y = Math.Min(height, Ceiling - (size.Y / 2));
                    var covered = figures.Sum(new Rect(x - (size.X / 2), y - (size.Y / 2), size.X, size.Y).CommonArea);
                    if (covered < least) (best, least) = (new(x, y), covered);
                }
            }
        }

        return (best, least);
    }

    /// <summary>The widest room that the faces leave, seen from the middle of the stage.</summary>
    /// <param name="isTaken">The four places, from the outer left to the outer right.</param>
    internal static (float From, float To) FindRoomBesideFaces(IEnumerable<bool> isTaken)
    {
        var (from, widest, best) = (-StageReach, 0f, (-StageReach, StageReach));
        foreach (var face in Places.Zip(isTaken).Where(place => place.Second).Select(place => place.First).Append(StageReach + FaceReach))
        {
            var reach = MathF.Abs(face) == InnerPlace ? HatReach : FaceReach;
            var room = face - reach - from;
            if (room >= widest) (widest, best) = (room, (from, from + room));
            from = face + reach;
        }

        return best;
    }

    private static void AddSpeakers(Builder b, DialogueUI dialogue, RectTransform people, Image panel)
    {
        dialogue.SpeakerLeft = AddSpeaker(b, people, panel, "Left", -OuterPlace, isOnLeft: true);
        dialogue.SpeakerLeftIn = AddSpeaker(b, people, panel, "LeftIn", -InnerPlace, isOnLeft: true);
        dialogue.SpeakerRightIn = AddSpeaker(b, people, panel, "RightIn", InnerPlace, isOnLeft: false);
        dialogue.SpeakerRight = AddSpeaker(b, people, panel, "Right", OuterPlace, isOnLeft: false);
    }

    private static DialogueSpeaker AddSpeaker(Builder b, RectTransform people, Image panel, string name, float x, bool isOnLeft)
    {
        var slot = b.Group(people, name).Sized(DialogueImage.Size, DialogueImage.Size).At(Align.LowerCenter, x, Floor);
        var speaker = slot.Object.Add<DialogueSpeaker>();
        speaker.ImageContainer = b.Group(slot, "Image").Filling();
        (speaker.Group, speaker.IsMirrored) = (speaker.ImageContainer.Object.Add<CanvasGroup>(), isOnLeft);

        var plate = b.Slice(panel, "name-plate", 280, TagHeight).Named(name + "Name")
            .CenteredAt(Align.UpperCenter, x + (isOnLeft ? -20 : 20), 4);
        plate.TakesTouches = false;
        speaker.DialogueUINameTag = plate.Object.Add<DialogueUINameTag>();
        speaker.DialogueUINameTag.Group = plate.Object.Add<CanvasGroup>();
        speaker.DialogueUINameTag.NameText = b.Label(plate, TextStyle.On(Ink.OnTeal, 38).OneLine, "", 230, 52).At(Align.MiddleCenter, 0, 2);
        return speaker;
    }

    private static void AddTexts(Builder b, DialogueUI dialogue, Image panel)
    {
        dialogue.SpeechText = AddText(b, panel, "Line", showOnChoice: false);
        dialogue.SpeechTextChoice = AddText(b, panel, "Question", showOnChoice: true);
        dialogue.ArrowIcon = Bobbing.AddArrow(b, panel, Align.LowerRight, -78, 56).Object;
    }

    private static SpeechText AddText(Builder b, Image panel, string name, bool showOnChoice)
    {
        var style = TextStyle.Body.Sized(43).Aligned(Align.MiddleLeft);
        var text = b.Label(panel, style, "", PanelWidth - 300, PanelHeight - 84).At(Align.MiddleLeft, 120, -6).Named(name);
        var speech = text.Object.Add<SpeechText>();
        (speech.Text, speech.ShowOnChoice) = (text, showOnChoice);
        return speech;
    }
}
