/*
 * Builds a quest area and wires its components together. QuestList makes the common part: scroll
 * view, fold, rows, detail panel, new quests and completion. AddTo calls it for the story quests,
 * then adds the kept letters and the invitation row. The components reach one another through the
 * properties set here, so these must be filled before OnStart or OnLateUpdate reads them.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Quests.Invitations;

namespace BrindleCove.Game.Quests.List;

/// <summary>What the quests add to the main scene.</summary>
public static class QuestListScene
{
    // Below the level, above the buttons in the lower corner.
    private const float Top = -136;
    private const float Width = QuestListTemplates.RowWidth + 20;
    private const float Height = 600;
    private const float Spacing = 2;

    public static StoryQuestsArea AddTo(SceneBuilder b, HudController hud)
    {
        var area = b.QuestList<StoryQuestsArea>(hud);
        var kept = area.Object.Add<KeptLetters>();
        (kept.Rows, kept.Book) = (area.Rows, b.Icon(area, "harbour-book", 64));
        kept.Book.Object.SetActive(false);
        InvitationRow.AddTo(b, area, Top);
        // That is -136 - 1.5 * 104 = -292, one and a half rows below the top of the list.
        kept.Told = ToldBook.AddTo(b, area, Top - (1.5f * QuestListTemplates.RowHeight));
        return area;
    }

    /// <summary>A list at the left of the screen.</summary>
    public static T QuestList<T>(this SceneBuilder b, HudController hud) where T : BaseQuestsArea
    {
        var area = b.HudArea<T>(hud, HudAreaType.StoryQuest, Width, 0);
        // The anchors stretch it over its parent's whole height, so the 0 in SizeDelta adds
        // nothing to that.
        var rect = area.Rect();
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (Vector2.Zero, new(0, 1), new(0, 0.5f));
        (rect.SizeDelta, rect.AnchoredPosition) = (new(Width, 0), Vector2.Zero);

        var view = b.ScrollList(area, Width, Height, Spacing).At(Align.UpperLeft, 0, Top);
        view.Object.Add<StoryQuestScrollArea>();
        var fold = view.Object.Add<QuestListFold>();
        (fold.Area, fold.Spacing, fold.Top, fold.FullHeight) = (area, Spacing, -Top, Height);
        // The Y of 0 doesn't last: QuestListFold.OnStart moves the counter below the folded rows.
        var more = b.Slice(area, "counter", 84, 48, 0.7f).CenteredAt(Align.UpperLeft, 58, 0).Named("MoreQuests");
        more.TakesTouches = true;
        (fold.More, fold.Number) =
            (more.Object.Add<VelButton>(), b.Label(more, TextStyle.Counter.Sized(28), "", 70, 36).At(Align.MiddleCenter, 0, 1));
        // QuestListFold starts with 0 hidden and returns early while the number is unchanged, so
        // it wouldn't hide the counter of a short list.
        more.Object.SetActive(false);

        area.Rows = area.Object.Add<QuestRows>();
        area.Rows.View = view;
        area.Details = area.Object.Add<QuestDetails>();
        area.Details.Rows = area.Rows;
        area.Details.Panel = b.QuestDetail(area);
        // With its pivot at the left edge and its anchor at the area's right, the panel extends
        // away from the list instead of covering it.
        area.Details.Panel.At(Align.MiddleRight, 0, 0).Rect().Pivot = new(0, 0.5f);
        area.NewQuests = area.Object.Add<NewQuests>();
        area.Completion = area.Object.Add<QuestCompletion>();
        area.Completion.Confetti = b.Confetti(area); // over the list, which would cut off what flies
        area.NewQuests.Area = area.Completion.Area = area;
        return area;
    }
}
