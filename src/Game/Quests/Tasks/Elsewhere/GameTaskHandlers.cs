using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.CaveDoor;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Quests.Tasks.Elsewhere;

/// <summary>Try one's luck at the building with the game of chance, which stands at home.</summary>
public sealed class PlaySlotTaskHandler : BasicTaskHandler
{
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;

    public override TaskType TaskType => TaskType.PlaySlot;
    public override bool IsTaskReadyToComplete(QuestTaskModel task) => task.IsProgressComplete();
    protected override string GetTitleKey(QuestTaskModel task) => "task.mapitem.play.slot";

    public override void ShowHint(QuestTaskModel task)
    {
        var building = _buildingInfoManager.GetGameBuildingInfosByGameType(GameType.Slot).FirstOrDefault();
        TaskHintHelper.ShowMapItem(MapTypeHelper.BaseMapIndex, MapItemType.GameBuilding, building?.Type ?? "");
    }
}

/// <summary>Fill orders at the merge table. They count at once, also for quests of which the player will only hear at home.</summary>
public sealed class CompleteMergeOrderTaskHandler : BasicTaskHandler, IInitializable
{
    [Inject] private readonly DeedCounter _deeds = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;

    public override TaskType TaskType => TaskType.CompleteMergeOrder;
    public void Initialize() => _deeds.Count<MergeOrderCompletedSignal>(TaskType);

    public override void ShowHint(QuestTaskModel task)
    {
        _guideManager.ResetGuide(); // or it would wait until the player has followed another one
        _guideManager.AddMergeGuide();
    }

    protected override string GetTitleKey(QuestTaskModel task) => "task.play.merge";
}

/// <summary>Send energy to others of one's clan.</summary>
public sealed class HelpClanmateTaskHandler : BasicTaskHandler, IInitializable
{
    [Inject] private readonly DeedCounter _deeds = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;

    public override TaskType TaskType => TaskType.HelpClanmate;
    public void Initialize() => _deeds.Count<ClanHelpedToClanmateSignal>(TaskType);

    public override void ShowHint(QuestTaskModel task)
    {
        _guideManager.ResetGuide();
        _guideManager.AddClanGuide();
    }

    protected override string GetTitleKey(QuestTaskModel task) => "task.clan.help";
}
