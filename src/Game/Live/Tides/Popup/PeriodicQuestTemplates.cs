/*
 * Builds the quest row, its reward icon and the window around them in code, and hands the parts to
 * the components that fill them later. Row and Reward are templates from which copies are created.
 * Register enters the window under a key made of the popup path and the class name, so the key
 * changes when the class is renamed.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Live.Tides.Popup;

/// <summary>How the quests of the day look.</summary>
public static class PeriodicQuestTemplates
{
    private const float RowWidth = 880;
    private const float RowHeight = 115;

    public static Template<PeriodicQuestUIItem> Row { get; } = new("PeriodicQuest", b =>
    {
        var root = b.New<RectTransform>("PeriodicQuest").Sized(RowWidth, RowHeight);
        var content = b.Group(root, "BaseContent").Sized(RowWidth, RowHeight).CenteredAt(Align.MiddleCenter);
        var row = root.Object.Add<PeriodicQuestUIItem>();
        (row.BaseContent, row.Parts) = (content, b.JobRow(content, RowWidth, RowHeight));
        // The lines from here on hang things on row.Parts, so JobRow has to have run before them.
        row.Parts.Ground.At(Align.MiddleCenter);
        row.CheatCompleteButton = b.StaffButton(row.Parts.Ground, "gift").CenteredAt(Align.MiddleRight, -150, 0);
        row.RewardItemsRoot = b.Row(row.Parts.Pay, 12).At(Align.MiddleCenter).RectTransform;
        return row;
    });

    public static Template<PeriodicQuestRewardItem> Reward { get; } = new("PeriodicQuestReward", b =>
    {
        var item = b.New<PeriodicQuestRewardItem>("PeriodicQuestReward").Sized(76, 76);
        b.Glow(item, 52).CenteredAt(Align.MiddleCenter);
        var amount = b.CountedGift(item, 76);
        amount.Root.At(Align.MiddleCenter);
        (item.RewardIcon, item.AmountText) = (amount.Icon, amount.Text);
        return item;
    });

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(PeriodicQuestsPopup), MakePopup);

    private static PeriodicQuestsPopup MakePopup(Builder b)
    {
        var popup = b.Popup<PeriodicQuestsPopup>(980, 844, "tide.title", footer: false);
        var window = popup.Frame().Window;
        popup.QuestGroupTimer = b.Countdown(b.Row(window, 28).CenteredAt(Align.UpperCenter, 0, -98), "tide.next", TimeFormat.On);
        // Made for PeriodicQuestHandler.ActiveQuestLimit: four rows of 115 with three gaps of 23
        // take 529, from -146 down to -675, above the foot at -751. A fifth would reach -813 and
        // run into it.
        popup.QuestItemsRoot = b.Column(window, 23).At(Align.UpperCenter, 0, -146).Rect();
        // Stands in the same place as the rows; as AllDone, picture and text can be switched
        // together.
        var rest = b.Column(window, 16).CenteredAt(Align.UpperCenter, 0, -400);
        b.Picture(rest, Pictures.Ui("perched-hen"), 150);
        b.Text(rest, TextStyle.Hint, "tide.rest", 700);
        popup.AllDone = rest.Object;
        var foot = b.Column(window, 4).CenteredAt(Align.UpperCenter, 0, -751);
        b.Text(foot, TextStyle.Hint.Sized(27).OneLine, "tide.count", 860, 40);
        // PauseAhead is the whole row, so its caption and its clock come and go as one.
        var pause = b.Row(foot, 28);
        (popup.PauseAhead, popup.EventTimer) = (pause.Object, b.Countdown(pause, "tide.week", TimeFormat.Till));
        return popup;
    }

    /// <summary>What comes, and when or how long.</summary>
    private static ClockParts Countdown(this Builder b, Component line, string key, TimeFormat format)
    {
        // The caption is aligned to the right, so that it ends next to the clock added after it.
        b.Text(line, TextStyle.Hint.Aligned(Align.MiddleRight).OneLine, key, 300, 44);
        return b.Stay(line, format: format);
    }
}
