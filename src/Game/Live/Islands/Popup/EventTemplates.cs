/*
 * Builds the windows of an event, and the rows and steps inside them, from code. Each maker
 * creates the objects, places them and stores them in the properties of the component on top,
 * which fills in texts and pictures later. Register files the five window makers under names,
 * while Row, IslandStep and StoryBar are templates from which copies are created. At puts the
 * named edge or corner of a part at the given offset, CenteredAt its middle, and y grows upwards,
 * so places below the top edge are negative.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Rewards.Track;
using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Live.Islands.Popup;

/// <summary>How the windows of an event look.</summary>
public static class EventTemplates
{
    private const float RowWidth = 995;
    private const float RowHeight = 102;
    private const float SmallWidth = 444;
    /// <summary>
    /// Half of it, 33, is also where the name plate of a step begins, so the plate starts at the
    /// middle of the badge.
    /// </summary>
    private const float StepSize = 66;

    public static Template<EventTaskItem> Row { get; } = new("EventTask", b =>
    {
        var root = b.New<RectTransform>("EventTask").Sized(RowWidth, RowHeight);
        var item = root.Object.Add<EventTaskItem>();
        // JobRow lays out the row itself; only the inside of its Pay area is filled here, with an
        // icon left of the middle and an amount at the right edge.
        item.Parts = b.JobRow(root, RowWidth, RowHeight, payFromRight: 310);
        item.Parts.Ground.At(Align.MiddleCenter);
        item.RewardIcon = b.Picture(item.Parts.Pay, null, 58).CenteredAt(Align.MiddleCenter, -30, 2);
        var amount = TextStyle.Heading.Sized(34).Colored(Ink.OnWood).Aligned(Align.MiddleLeft).OneLine;
        item.RewardAmount = b.Label(item.Parts.Pay, amount, "", 70, 46).At(Align.MiddleRight, 8, 2);
        return item;
    });

    public static Template<EventStep> IslandStep { get; } = new("EventStep", b =>
    {
        var step = b.New<RectTransform>("EventStep").Sized(StepSize, StepSize).Object.Add<EventStep>();
        var name = b.Slice(step, "tooltip", 292, 56, 0.5f).At(Align.MiddleLeft, StepSize / 2, 0);
        // The plate is only a ground for the name; the button made on it below takes touches for
        // itself.
        name.TakesTouches = false;
        step.AreaText = b.Label(name, TextStyle.Counter.Sized(27).Aligned(Align.MiddleLeft).OneLine, "", 206, 44)
            .At(Align.MiddleLeft, 38, 2);
        // This icon and AreaGoButton share the right end of the plate. EventStep.Refresh shows the
        // icon on the current island and the button only on others, so the two are not seen
        // together.
        step.SelectedStepImage = b.Icon(name, "task-travel", 58).CenteredAt(Align.MiddleRight, -6, 6);
        step.SelectedCircle = b.Glow(step, 60).CenteredAt(Align.MiddleCenter);
        step.Badge = b.StepBadge(step, StepSize);
        step.Badge.Root.CenteredAt(Align.MiddleCenter);
        step.AreaGoButton = b.Button<VelButton>(name, ButtonColor.Green, 76, 60).CenteredAt(Align.MiddleRight, -8, 0).Named("AreaGoButton");
        b.Icon(step.AreaGoButton, "arrow-right", 38).CenteredAt(Align.MiddleCenter, 0, 3);
        return step;
    });

    /// <summary>At the foot of its card.</summary>
    /// <param name="steps">As many as the story has quests.</param>
    public static Template<StepBar> StoryBar(int steps) => new("StoryBar", b =>
    {
        // The step count is built in, so each call makes a new template, while Row and IslandStep
        // are made once. The width 386 goes to both the group and the bar and has to be changed in
        // both.
        var root = b.New<RectTransform>("StoryBar").Sized(386, 24).CenteredAt(Align.LowerCenter, 0, 50);
        return b.StepBar(root, steps, 386).At(Align.MiddleCenter);
    });

    /// <summary>
    /// The names come from the types, just as those in the popup data do, so renaming a class keeps
    /// both in step. A new window needs its own line here.
    /// </summary>
    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(EventPopup), MakePopup);
        Templates.Add(PopupTemplateManager.Path + nameof(EventStartPopup), MakeStart);
        Templates.Add(PopupTemplateManager.Path + nameof(EventMapCompletedPopup), MakeCompleted);
        Templates.Add(PopupTemplateManager.Path + nameof(EventEndPopup), MakeEnd);
        Templates.Add(PopupTemplateManager.Path + nameof(UntrackableInviteFriendsPopup), MakeInvitation);
    }

    private static EventPopup MakePopup(Builder b)
    {
        var popup = b.Popup<EventPopup>(1648, 892, footer: false);
        var window = popup.Frame().Window;
        popup.InfoButton = b.RoundButton<VelButton>(window, "info", 80).CenteredAt(Align.UpperLeft, 10, -14);

        // The left column starts at 47 and is 494 wide, so its middle is 47 + 247 = 294, where
        // GoToMapButton is centred. The picture ends 86 + 482 = 568 below the top and the story
        // card begins at 586, which leaves 18 between them.
        popup.Picture = b.IslandPicture(window, 494, 482).At(Align.UpperLeft, 47, -86);
        popup.EventTime = b.Stay(popup.Picture);
        popup.EventTime.Root.CenteredAt(Align.LowerCenter, 0, 34);
        popup.Islands = b.IslandSteps(popup.Picture, 340).At(Align.UpperLeft, 62, -48); // over the heads of those who stand there
        var story = b.Card(window, 494, 142).At(Align.UpperLeft, 47, -586);
        popup.StoryTitle = b.Label(story, TextStyle.Heading.Sized(30).Colored(Ink.OnWood).OneLine, "", 450, 42)
            .CenteredAt(Align.UpperCenter, 0, -34);
        popup.Story = story.Rect();
        popup.GoToMapButton = b.Button(window, ButtonColor.Green, "event.sail", 354).CenteredAt(Align.UpperLeft, 294, -788)
            .Named("GoToMapButton");

        popup.EventRewardBar = b.ScrollingRewardBar(window, 800);
        popup.EventRewardBar.ScrollRect!.CenteredAt(Align.UpperLeft, 1166, -166);
        // The f matters: 104 / 88f is about 1.18, but divided as whole numbers it would be 1.
        popup.EventRewardBar.LastScale = 104 / 88f;
        var tokens = b.Slice(window, "counter", 172, 62).CenteredAt(Align.UpperLeft, 664, -166);
        // The icon below is centred at 600 and 88 wide, so it reaches to 644 and covers the left
        // end of the counter, which begins at 578. Moved 30 to the right, the number starts at 664
        // + 30 - 45 = 649 and stays clear of it.
        popup.TokenCount = b.Label(tokens, TextStyle.Counter.Sized(38).OneLine, "", 90, 46).CenteredAt(Align.MiddleCenter, 30, 1);
        popup.BarTokenIcon = b.Icon(window, "gift", 88).CenteredAt(Align.UpperLeft, 600, -166);

        // The list is 1007 wide, 12 more than a row, and runs from 566 to 1573 in a window of
        // 1648. A wider row has to fit in there.
        var list = b.ScrollList(window, RowWidth + 12, 568, 18).At(Align.UpperLeft, 566, -278);
        b.ScrollThumb(list);
        popup.TaskScrollView = list;
        return popup;
    }

    /// <summary>Downwards from where it is put.</summary>
    private static EventStepBar IslandSteps(this Builder b, Component parent, float length)
    {
        // The group has no size and is only the point at which the first step stands;
        // EventStepBar.ResizeBar places the others downwards from it.
        var steps = b.Group(parent, nameof(EventStepBar)).Sized(0, 0).Object.Add<EventStepBar>();
        steps.ProgressSlider = b.GoalBar(steps, length, 20).CenteredAt(Align.MiddleCenter);
        // Turned by a quarter, the bar has its left end at the top, while its own width is still
        // its length, which ResizeBar reads. With 340 and five steps the spacing is min(76, 340 /
        // 4 = 85) = 76 and the bar shrinks to 304; with six it is 340 / 5 = 68 and the full length
        // is used.
        steps.ProgressSlider.Transform.LocalEulerAngles = new(0, 0, -90);
        return steps;
    }

    /// <summary>
    /// Needs a picture that already has its size and place, since it copies both to lay the pager
    /// exactly over it.
    /// </summary>
    private static EventProgressArea IslandPager(this Builder b, Component window, IslandPicture picture)
    {
        var (size, place) = (picture.Rect().Rect.Size, picture.Rect().AnchoredPosition);
        // The border stands out by 8 on each side: for the 726 by 298 picture at -84 it is 742 by
        // 314 at -76.
        var border = b.ChosenCard(window, size.X + 16, size.Y + 16).At(Align.UpperCenter, place.X, place.Y + 8);
        // Taking the picture's place among its siblings puts the border before it, and so behind
        // it; only the rim then shows.
        border.Transform.SiblingIndex = picture.Transform.SiblingIndex;
        var root = b.Group(window, nameof(EventProgressArea)).Sized(size.X, size.Y).At(Align.UpperCenter, place.X, place.Y);
        var area = root.Object.Add<EventProgressArea>();
        var name = b.Slice(root, "tooltip", 360, 58, 0.5f).CenteredAt(Align.UpperCenter, 0, -40);
        area.NamePlate = name.Object;
        area.EventNameText = b.Label(name, TextStyle.Counter.OneLine, "", 330, 46).CenteredAt(Align.MiddleCenter, 0, 2);
        area.Arrows = b.Pager(root).HearKeys();
        area.Arrows.Dots.At(Align.UpperRight, -18, -24);
        area.SelectedMapBorder = border;
        // It has the same spot and width as PlayButton in MakeStart; EventStartPopup lets only one
        // of them show, depending on the number of maps.
        area.GoToMapButton = b.Button(window, ButtonColor.Green, "event.sail", 324).CenteredAt(Align.LowerCenter, 0, 74)
            .Named("GoToMapButton");
        return area;
    }

    private static EventStartPopup MakeStart(Builder b)
    {
        var popup = b.Popup<EventStartPopup>(820, 868, footer: false);
        var window = popup.Frame().Window;
        popup.Picture = b.IslandPicture(window, 726, 298).At(Align.UpperCenter, 0, -84);
        popup.Islands = b.IslandPager(window, popup.Picture);
        popup.EventTime = b.Stay(window);
        popup.EventTime.Root.CenteredAt(Align.UpperCenter, 0, -382);
        popup.Description = b.Label(window, TextStyle.Heading.Sized(31).Colored(Ink.OnWood), "", 620, 88).At(Align.UpperCenter, 0, -412);
        // The three steps stand 252 apart around the middle, with the arrows about halfway
        // between. Only the second hands its icon and label to the popup, because they depend on
        // the token of the event.
        b.Step(window, -252, b.Icon(window, "task-travel", 126), "event.step.1");
        popup.TokenIcon = b.Icon(window, "gift", 112);
        popup.Step2Text = b.Step(window, 0, popup.TokenIcon, "event.step.2");
        b.Step(window, 252, b.Icon(window, "gift", 120), "event.step.3");
        foreach (var x in (float[])[-128, 128]) b.Icon(window, "arrow-right", 48).CenteredAt(Align.UpperCenter, x, -576);
        popup.PlayButton = b.Button(window, ButtonColor.Green, "event.sail", 324).CenteredAt(Align.LowerCenter, 0, 74).Named("PlayButton");
        return popup;
    }

    private static LocalizedLabelUI Step(this Builder b, Component window, float x, Image icon, string key)
    {
        // The caller has already made the icon, since arguments are evaluated first, so a new glow
        // would lie over it; taking the icon's sibling index moves the glow behind it.
        var glow = b.Glow(window, 84).CenteredAt(Align.UpperCenter, x, -572);
        glow.Transform.SiblingIndex = icon.Transform.SiblingIndex;
        icon.CenteredAt(Align.UpperCenter, x, -572);
        var text = b.Text(window, TextStyle.Heading.Sized(25).Colored(Ink.OnWood).Aligned(Align.UpperCenter), key, 240, 88)
            .CenteredAt(Align.UpperCenter, x, -684);
        EvenLetters.Join(window, text.TargetLabel!);
        return text;
    }

    /// <summary>
    /// Parts of the body and footer are given no place here, unlike in the windows above, so the
    /// order in which they are made is all that tells which comes first.
    /// </summary>
    private static EventMapCompletedPopup MakeCompleted(Builder b)
    {
        var popup = b.Popup<EventMapCompletedPopup>(SmallWidth, 0, "event.done.title", RibbonColor.Gold);
        popup.Frame().CloseButton.Object.SetActive(false);
        popup.Picture = b.IslandPicture(popup.Body, 364, 176);
        popup.EventDuration = b.Stay(popup.Body);
        popup.ExpeditionInfoText = b.Label(popup.Body, TextStyle.Heading.Sized(30));
        popup.JobsText = b.Label(popup.Body, TextStyle.Hint);
        // The four buttons measure 164 + 190 + 244 + 190 = 788 together, more than the 444 of the
        // window, so they cannot all stand in one row.
        popup.StayButton = b.Button(popup.Footer, ButtonColor.Grey, "verb.stay", 164);
        popup.LeaveButton = b.Button(popup.Footer, ButtonColor.Green, "verb.sailon", 190);
        popup.OkayButton = b.Button(popup.Footer, ButtonColor.Green, "event.done.button", 244);
        popup.JobsButton = b.Button(popup.Footer, ButtonColor.Green, "event.jobs.button", 190).Named("JobsButton");
        return popup;
    }

    private static UntrackableInviteFriendsPopup MakeInvitation(Builder b)
    {
        var popup = b.Popup<UntrackableInviteFriendsPopup>(704, 670, "friends.wave.title", RibbonColor.Purple);
        // A group of fixed size lets the parts inside be placed around its middle and overlap,
        // while the body holds it as one piece.
        var picture = b.Group(popup.Body, "Letter").Sized(420, 230);
        b.Glow(picture, 170).CenteredAt(Align.MiddleCenter);
        b.Icon(picture, "mail", 196).CenteredAt(Align.MiddleCenter, -62, 0).Transform.LocalEulerAngles = new(0, 0, 7);
        popup.RewardImage = b.Icon(picture, "energy", 122).CenteredAt(Align.MiddleCenter, 106, -18);
        // Made after the icon, so that the number lies in front where they overlap: the icon spans
        // 45 to 167 across, the label 75 to 225.
        popup.RewardAmountText = b.Label(picture, TextStyle.Amount.Sized(50).OneLine, "", 150, 60).CenteredAt(Align.MiddleCenter, 150, -70);
        b.Text(popup.Body, TextStyle.Heading.Sized(30), "friends.wave.text");
        popup.InviteButton = b.Button(popup.Footer, ButtonColor.Green, "event.share", 334);
        b.AddIcon(popup.InviteButton, "share");
        return popup;
    }

    private static EventEndPopup MakeEnd(Builder b)
    {
        var popup = b.Popup<EventEndPopup>(SmallWidth, 496, "rewardpopup.eventEnd.titletext", RibbonColor.Gold);
        // With the close button hidden, OkayButton is the only button made here for the player to
        // answer with.
        popup.Frame().CloseButton.Object.SetActive(false);
        popup.MapIcon = b.Icon(popup.Body, "gift", 116);
        popup.DescriptionText = b.Label(popup.Body, TextStyle.Heading.Sized(28));
        popup.OkayButton = b.Button(popup.Footer, ButtonColor.Green, "event.end.button", 224);
        return popup;
    }
}
