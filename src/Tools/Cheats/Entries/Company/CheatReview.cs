using System.Globalization;
using BrindleCove.Game.Reviews;

namespace BrindleCove.Tools.Cheats.Entries.Company;

/// <summary>When the player is asked for their opinion, and how near that is.</summary>
public sealed class CheatReview : BaseCheat
{
    private const string KEY_TRIGGER_TYPE = "Trigger Type";
    private const string KEY_TRIGGER_AMOUNT = "Trigger Amount";
    private const string KEY_TRIGGER_POPUP = "Trigger Popup";
    private const string Line = "------------------------------";

    [Inject] private readonly RateAppManager _rateAppManager = null!;
    [Inject] private readonly RateAppHandler _rateAppHandler = null!;

    private RateAppType _selectedRateAppType;

    public override string Icon => "heart";

    private ReviewManager ReviewManager => _rateAppHandler.GetReviewManager(_selectedRateAppType)!;

    public override void Prepare()
    {
        this.SetInfo("Select", "Rate App Type -----");
        foreach (var type in Enum.GetValues<RateAppType>())
        {
            this.SetButtonArgument(type.ToString(), () =>
            {
                _selectedRateAppType = type;
                ShowAnew();
            });
        }

        this.SetInfo("SELECTED:", _selectedRateAppType.ToString().ToUpperInvariant());
        ShowConfiguration();
        this.SetDescription("Reset Data.v1", Line);
        this.SetButtonArgument("RESET DATA", ResetData);
        this.SetDescription("Reset Data.v2",
            $"THIS WILL RESET {_selectedRateAppType} DATA. \n RESTARTING GAME REQUIRED AFTER DATA RESET.\n {Line}");
        ShowData(_rateAppManager.CheatGetData().GetValueOrDefault(_selectedRateAppType) ?? new());
        this.SetButtonArgument("Refresh Data", ShowAnew);
        this.SetDropdownArgument(KEY_TRIGGER_TYPE, [.. ReviewManager.GetActions().Select(action => action.type)]);
        this.SetIntArgument(KEY_TRIGGER_AMOUNT, 1);
        this.SetBoolArgument(KEY_TRIGGER_POPUP, false);
        this.SetButtonArgument("Trigger Action", TriggerAction);
    }

    public override void ApplyCheat() { }

    private void ShowAnew() => this.ReprintView(Prepare);

    private void ShowConfiguration()
    {
        var configuration = ReviewManager.GetConfiguration();
        this.SetInfo("REVIEW", "CONFIGURATION ----");
        this.SetInfo("Story Quest Finish Trigger Requirement: ", configuration.StoryQuestFinishTriggerRequirement);
        this.SetInfo("Event Quest Finish Trigger Requirement: ", configuration.EventQuestFinishTriggerRequirement);
        this.SetInfo("Total Trigger Requirement: ", configuration.TotalTriggerRequirement);
        this.SetInfo("Cooldown Stop Total Trigger Requirement: ", configuration.CooldownStopTotalTriggerRequirement);
        this.SetInfo("Cooldown: ", configuration.Cooldown);
    }

    private void ShowData(RateAppData data)
    {
        this.SetInfo("RATE", "DATA ---------");
        this.SetInfo("Is Initialized", data.isInitialized);
        this.SetInfo(" Is Rate Accepted", data.isRateAccepted);
        this.SetInfo("Is Activated Once", data.isActivatedOnce);
        this.SetInfo("Trigger Point Req", data.triggerPointReq);
        this.SetInfo("Trigger Point Total", data.triggerPointTotal);
        this.SetInfo("Task Trigger Point Total (Not adventure related)", data.tasktriggerPointTotal);
        this.SetInfo("Cooldown Index", data.cooldownIndex);
        this.SetInfo("Cooldown Point Req", data.cooldownPointReq);
        this.SetInfo("Cooldown Point Total", data.cooldownPointTotal);
        this.SetInfo("Is In Cooldown", data.isInCooldown);
        this.SetInfo("Cooldown Time", data.cooldownTime);
        var end = DateTimeOffset.FromUnixTimeSeconds(data.cooldownTimeEnd).DateTime;
        this.SetInfo("Cooldown Time End", data.cooldownTimeEnd == 0 ? "0" : end.ToString(CultureInfo.CurrentCulture));
        this.SetInfo("-----------------", "-----------------");
    }

    private void ResetData()
    {
        var data = _rateAppManager.CheatGetData();
        data[_selectedRateAppType] = new();
        _rateAppManager.CheatUpdateData(data);
        ShowAnew();
    }

    private void TriggerAction()
    {
        var count = this.GetIntArgument(KEY_TRIGGER_AMOUNT) ?? 1;
        for (var i = 1; i <= count; i++)
            _rateAppManager.TraceTriggerAction(_selectedRateAppType, this.GetDropdownArgument(KEY_TRIGGER_TYPE) ?? "", i == count
                && this.GetBoolArgument(KEY_TRIGGER_POPUP) == true);
    }
}
