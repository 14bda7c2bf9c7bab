/*
 * Builds the quest panel from top to bottom: title, story, tasks, what a building asks for, and
 * rewards. QuestDetail creates all rows in advance and empty, with helpers for the task row, the
 * ingredient row and the seal. It then hands everything to StoryQuestDetailUI as one
 * QuestDetailParts, whose arguments go by position and must keep its order.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Buttons;

namespace BrindleCove.Game.Quests.Detail;

/// <summary>How the panel looks: a note of paper in a wooden frame.</summary>
public static class QuestDetailTemplate
{
    private const float Width = 540;
    /// <summary>
    /// The padding of 40 on either side leaves 460 of the 540, so this fits with 8 to spare.
    /// </summary>
    private const float Inner = 452;
    /// <summary>
    /// So many rows are built, whatever the quest; a higher number here is all it takes for the
    /// template to make more.
    /// </summary>
    internal const int MostTasks = 4;
    internal const int MostIngredients = 3;
    private const int RewardSlots = 3;

    /// <summary>It is hidden at first.</summary>
    public static StoryQuestDetailUI QuestDetail(this Builder b, Component parent)
    {
        var root = b.New<Canvas>("QuestDetail", parent.Transform).Sized(Width, 300);
        // The pivot is the middle of the left edge, where the tail is. The panel therefore grows
        // equally up and down as its content changes, and the tail stays at the point it is placed
        // at.
        root.RectTransform.Pivot = new(0, 0.5f);
        var detail = root.Object.Add<StoryQuestDetailUI>();
        var group = root.Object.Add<CanvasGroup>();
        var column = root.Object.Add<Column>();
        (column.Spacing, column.ChildAlignment, column.Padding) = (12, Align.UpperCenter, new Insets(40, 36, 40, 36));
        // The height of 300 is only a start: the fitter takes it from the content of the column.
        root.Object.Add<ContentFitter>().Vertical = true;
        b.Slice(root, "panel", Width, 300, 0.8f).At(Align.MiddleCenter).Filling();
        var tail = b.Picture(root, Pictures.Ui("bubble-tail"), 44).CenteredAt(Align.MiddleLeft, -12, 0);
        tail.Transform.LocalEulerAngles = new(0, 0, -90);

        var title = b.Label(root, TextStyle.Heading, "", Inner);
        var story = b.Label(root, TextStyle.Body.Sized(24), "", Inner);
        b.Divider(root, Inner);
        var tasks = root.Object.Add<StoryQuestDetailUITaskItemsArea>();
        // ToList matters here and for the other rows: a bare Select would build new rows each time
        // it is gone through.
        tasks.TaskItems = Enumerable.Range(0, MostTasks).Select(_ => b.TaskItem(root)).ToList();
        // Stage, ingredients and build button share this column, so switching off StageArea hides
        // them together.
        var requirement = b.Column(root, 10);
        var stage = b.Label(requirement, TextStyle.Hint, "", Inner);
        var ingredients = Enumerable.Range(0, MostIngredients).Select(_ => b.IngredientItem(requirement)).ToList();
        var build = b.Button<VelButton>(requirement, ButtonColor.Green, 400, 76).Named("BuildButton");
        b.AddIcon(build, "arrow-right"); // it leads to the building, where the deed is done
        // It hangs on the stage label, so it moves and disappears with that.
        var hint = b.PictureButton<VelButton>(stage, Pictures.Icon("search"), 46).CenteredAt(Align.MiddleRight, -44, 0).Named("HintButton");
        var told = b.PictureButton<VelButton>(root, Pictures.Icon("harbour-book"), 64).CenteredAt(Align.UpperRight, -30, -26)
            .Named("ToldButton");
        var rewardRow = b.Row(root, 14);
        var rewards = rewardRow.Object.Add<StoryQuestDetailUIRewardsArea>();
        rewards.RewardItems = Enumerable.Range(0, RewardSlots).Select(_ => b.RewardItem(rewardRow, null, "", 118, 124)).ToList();

        detail.Parts = new(
            group, tail, title, story, tasks, requirement.Object, stage, ingredients, build, hint, told, rewards, b.Seal(root));
        detail.Object.SetActive(false);
        return detail;
    }

    private static StoryQuestDetailUITaskItem TaskItem(this Builder b, Component parent)
    {
        var field = b.Inset(parent, Inner, 80, 0.62f).Named("Task");
        var item = field.Object.Add<StoryQuestDetailUITaskItem>();
        // The whole field is a button, besides the small one with the magnifier.
        item.GuideButtonBackground = field.Object.Add<Button>();
        item.TaskImage = b.Picture(field, null, 58).CenteredAt(Align.MiddleLeft, 46, 1);
        item.TitleText = b.Label(field, TextStyle.Body.Sized(24).Aligned(Align.MiddleLeft), "", 210, 62).At(Align.MiddleLeft, 84, 1);
        EvenLetters.Join(parent, item.TitleText);
        item.ProgressText = b.Label(field, TextStyle.Number.Sized(28).Aligned(Align.MiddleRight).OneLine, "", 90, 40)
            .At(Align.MiddleRight, -76, 1);
        // The check and the guide button have the same centre, so only one of them can be shown at
        // a time.
        item.CompleteIcon = b.Icon(field, "check", 50).CenteredAt(Align.MiddleRight, -42, 1);
        item.GuideButton = b.PictureButton<VelButton>(field, Pictures.Icon("search"), 54).CenteredAt(Align.MiddleRight, -42, 1)
            .Named("GuideButton");
        return item;
    }

    private static QuestDetailUITaskIngredientItem IngredientItem(this Builder b, Component parent)
    {
        var field = b.Inset(parent, Inner, 84, 0.62f).Named("Ingredient");
        var item = field.Object.Add<QuestDetailUITaskIngredientItem>();
        item.TaskImage = b.Picture(field, null, 58).CenteredAt(Align.MiddleLeft, 46, 1);
        // Within the 452 of the field the name takes 84 to 196, the progress 196 to 296 and the
        // give button 302 to 442. Widening one of them makes it run into the next.
        item.NameText = b.Label(field, TextStyle.Body.Sized(24).Aligned(Align.MiddleLeft), "", 112, 62).At(Align.MiddleLeft, 84, 1);
        item.ProgressText = b.Label(field, TextStyle.Number.Sized(28).Aligned(Align.MiddleRight).OneLine, "", 100, 40)
            .At(Align.MiddleRight, -156, 1);
        item.CompleteIcon = b.Icon(field, "check", 52).CenteredAt(Align.MiddleRight, -46, 1);
        item.GuideButton = b.PictureButton<VelButton>(field, Pictures.Icon("search"), 54).CenteredAt(Align.MiddleRight, -46, 1);
        // This covers the place of both the check and the guide button, so it must be hidden while
        // either is shown.
        item.UseButton = b.Button(field, ButtonColor.Green, "upgrade.requirement.give", 140, 68).At(Align.MiddleRight, -10, 1);
        return item;
    }

    private static StatePlayer Seal(this Builder b, Component parent)
    {
        var seal = b.Picture(parent, Pictures.Ui("wax-seal"), 150).CenteredAt(Align.LowerRight, -40, 50).Named("Seal");
        b.Icon(seal, "check", 80).CenteredAt(Align.MiddleCenter);
        // The clips animate the seal's alpha, and this group makes the check inside fade along
        // with it.
        seal.Object.Add<CanvasGroup>();
        // The player ignores the time scale, so the seal comes down even while the game's time is
        // stopped.
        var player = seal.Object.Add<StatePlayer>();
        (player.Graph, player.IgnoresTimeScale) = (QuestDetailClips.CreateGraph(), true);
        return player;
    }
}
