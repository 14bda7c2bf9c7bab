using System.Globalization;
using System.Text;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Live.Tides;
using BrindleCove.Tools.Reports;

namespace BrindleCove.Tools.Cheats.Entries.Live;

/// <summary>The tasks that the tide brings: which come when, and what is done.</summary>
public sealed class CheatPeriodicQuest : BaseCheat
{
    [Inject] private readonly PeriodicQuestManager _periodicQuestManager = null!;
    [Inject] private readonly PeriodicQuestDataManager _periodicQuestDataManager = null!;
    [Inject] private readonly PeriodicQuestHandler _periodicQuestHandler = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    public override string Icon => "quest-token";

    public override void Prepare()
    {
        this.SetButtonArgument("Display Event Schedule", DisplayEventSchedule);
        this.SetButtonArgument("Display Current Progress", DisplayCurrentProgress);
        this.SetButtonArgument("Finish Active Quests, Don't Check New", () => Finish(_periodicQuestHandler.CheatFinishActiveQuests));
        this.SetButtonArgument("Finish Active Quests, Check New", () => Finish(_periodicQuestHandler.CheatFinishAllAndCheckNew));
    }

    public override void ApplyCheat() { }

    private void Finish(Action finish)
    {
        if (_periodicQuestManager.EventActive) finish();
        else _tooltip.AnimateShow("NO ACTIVE EVENT", 1);
    }

    private void DisplayEventSchedule()
    {
        var text = new StringBuilder("\t\t\t ----- PERIODIC QUEST EVENT SCHEDULE  -----\n\n");
        var current = _periodicQuestManager.EventActive ? _periodicQuestManager.GetCurrentEventData()?.Id : null;
        foreach (var week in _periodicQuestDataManager.GetSortedEventList())
        {
            Add(text, $"{(week.Id == current ? " -- CURRENT EVENT" : "EVENT")}: {week.TemplateName} - ID: {week.Id}\n");
            Add(text, $"{{\n\tStart: {Date(week.StartDate)}\n\tEnd: {Date(week.EndDate)}\n\tQuest Groups:\n");
            foreach (var day in _periodicQuestDataManager.GetSortedQuestGroupList(week))
            {
                Add(text, $"\t{{\n\t\tGroup ID: {day.Id}  |  Group Quest Set Count: {day.QuestSetList.Count}\n");
                Add(text, $"\t\tGroup Start: {Date(day.StartDate)}\n\t\tGroup End: {Date(day.EndDate)}\n\t}}\n");
            }

            text.Append("}\n -------------------- \n");
        }

        _popupManager.Show(new ReportPopupData(text.ToString(), "Event Schedule"));
    }

    private void DisplayCurrentProgress()
    {
        var (text, model) = (new StringBuilder("\t\t\t ----- Current Progress  -----\n\n"), _periodicQuestManager.EventModel);
        if (_periodicQuestManager.EventActive)
        {
            Add(text, $"Current Group Id: {model.CurrentQuestGroupId}\n{{\n\tActive Unfinished Quests:\n\t{{\n");
            foreach (var quest in model.ActiveUnfinishedQuestModels) AddQuest(text, "\t\t", quest);
            text.Append("\t}\n\tActive Finished Quests:\n\t{\n");
            foreach (var quest in model.ActiveFinishedQuestModels) AddQuest(text, "\t\t", quest);
            text.Append("\t}\n}");
        }

        text.Append("\n---------------------------\n\nFINISHED QUEST GROUPS DATA:\n{\n");
        foreach (var group in model.OldQuestModels.GroupBy(quest => quest.GroupId))
        {
            Add(text, $"\tGroup Id: {group.Key}\n\t\t{{\n\t\tQuests:\n\t\t{{\n");
            foreach (var quest in group) AddQuest(text, "\t\t\t\t", quest);
            text.Append("\t\t}\n");
        }

        text.Append("}\n");
        _popupManager.Show(new ReportPopupData(text.ToString(), "CURRENT EVENT PROGRESS"));
    }

    private static void AddQuest(StringBuilder text, string indent, PeriodicQuestModel quest) => Add(text,
        $"{indent}Quest Id: {quest.QuestData.QuestId}, Set Id: {quest.SetId}, Progress: {quest.TaskModels[0].Progress}, Target: {quest.TaskModels[0].TaskInfo.Target}\n");

    private static void Add(StringBuilder text, FormattableString line) => text.Append(line.ToString(CultureInfo.InvariantCulture));
    private static string Date(long seconds) =>
        DateTimeOffset.FromUnixTimeSeconds(seconds).ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
}
