using System.Collections;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Services.SupportService;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Help.Popup;

namespace BrindleCove.Game.Company.Help;

/// <summary>Takes the player's letters to whoever looks after the backend, and looks for answers once they have written one.</summary>
public sealed class ZendeskManager : Service, ISupportDesk, IErrorDesk
{
    /// <summary>For letters about a broken game, which can't be saved. Only the save goes along to another computer.</summary>
    private const string NoteBesideSave = "Support.HasWritten";
    private const float SecondsBetweenLooks = 3600;
    internal const string GameName = "Brindle Cove";

    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly Dictionary<string, string> _customFields = [];

    public int UpdateCount { get; private set; }

    /// <summary>The player has written a letter: there is something to read, or to wait for.</summary>
    public bool HasWritten => Settings?.HasWritten == 1 || _playerPreferences.Has(NoteBesideSave);

    private bool HasInternet => _connectionManager.InternetStatus == InternetReachability.Internet;

    /// <summary>None until the player is logged in, and none while the network is gone, which a login outlasts for a while.</summary>
    private WispCoreClient? Client => HasInternet && _userManager.PelkoStatus == PelkoStatus.Online ? _userManager.client : null;

    public override IReadOnlyList<IService?> GetDependencies() => [_userManager, _dataManager, _connectionManager];

    public override void Dispose() => _userManager.OnWispConnect -= UpdateCommentCount;

    public void AddorUpdateCustomField(string key, string value) => _customFields[key] = value;
    public void RemoveCustomField(string key) => _customFields.Remove(key);

    public void WriteReport(string report)
    {
        AddorUpdateCustomField(ZendeskTicketKeys.REPORT_INFO, report);
        _popupManager.Show(new PopupData(nameof(WriteLetterPopup), () => RemoveCustomField(ZendeskTicketKeys.REPORT_INFO)));
    }

    /// <inheritdoc/>
    public BasePopup? WriteAbout(string error)
    {
        // Whoever was writing goes on with that letter: the log of the error goes along with any.
        if (!_popupManager.IsOpen<WriteLetterPopup>()) WriteReport(error);
        return _popupManager.GetActivePopup<WriteLetterPopup>();
    }

    public bool IsCustomFieldSet(string key) => _customFields.ContainsKey(key);
    public IReadOnlyDictionary<string, string> GetCustomFields() => _customFields;
    public string GetDeviceModel() => App.Device.Model;

    /// <summary>The desk can be reached. Only letters need a login, too.</summary>
    public bool IsOpen => IsReady() && HasInternet;

    /// <param name="callback">Gets none if nobody answers.</param>
    public void ReadLetters(Action<QuestionList?> callback)
    {
        if (Client is { } client) UpdateCommentCountInternal(client, callback);
        else callback(null);
    }

    /// <param name="callback">Gets false if it didn't arrive. It isn't sent later by itself.</param>
    public void Write(string text, Action<bool> callback)
    {
        if (Client is not { } client)
        {
            callback(false);
            return;
        }
        DescribeGame();
        var mishap = ExceptionPopup.LastMishap;
        client.SupportApi.WriteQuestionAsync(client.config.AppId, client.appuid,
            new NewQuestion { text = text, facts = new(_customFields) }, _ =>
        {
            NoteWritten();
            if (ExceptionPopup.LastMishap == mishap) ExceptionPopup.ForgetMishap(); // of a later one nobody has read yet
            RemoveCustomField(ZendeskTicketKeys.ERROR_LOG);
            _signalBus.Fire(new ZendeskCommentUpdatedSignal(UpdateCount));
            callback(true);
        }, error => Fail(error, nameof(Write), () => callback(false)));
    }

    /// <summary>The player has these answers before them. One that is written just now stays new.</summary>
    public void NoteRead(QuestionList list)
    {
        if (UpdateCount == 0 || Client is not { } client) return;
        client.SupportApi.NoteReadAsync(
            client.config.AppId, client.appuid, list.questions?.Max(question => question.answered), _ =>
                _signalBus.Fire<ZendeskCommentReadByUserSignal>(), error => Fail(error, nameof(NoteRead), () => { }));
    }

    /// <summary>Who has never written gets no answers.</summary>
    public void UpdateCommentCount()
    {
        if (HasWritten) ReadLetters(_ => { });
    }

    protected override IEnumerator InitializeManager()
    {
        Listen<ZendeskCommentReadByUserSignal>(UpdateCommentCount);
        _userManager.OnWispConnect += UpdateCommentCount;
        SetManagerReady();
        StartRoutine(LookForAnswers());
        yield break;
    }

    protected override void OnApplicationFocus(bool focused)
    {
        if (focused && IsReady()) UpdateCommentCount();
    }

    private IEnumerator LookForAnswers()
    {
        while (true)
        {
            UpdateCommentCount();
            yield return Wait.RealSeconds(SecondsBetweenLooks);
        }
    }

    private void UpdateCommentCountInternal(WispCoreClient client, Action<QuestionList?> callback) =>
        client.SupportApi.GetQuestionsAsync(client.config.AppId, client.appuid, list =>
        {
            Count(list);
            callback(list);
        }, error => Fail(
            error, nameof(UpdateCommentCountInternal), () => callback(null), "Cannot update comment count reason. Check Details!"));

    private void Count(QuestionList list)
    {
        if (list.questions is { Count: > 0 }) NoteWritten();
        UpdateCount = list.questions?.Count(question => question.isNew == true) ?? 0;
        _signalBus.Fire(new ZendeskCommentUpdatedSignal(UpdateCount));
    }

    private WispSettingsData? Settings => _dataManager.GetData<WispSettingsData>(WispDataConstants.WISPDATA_KEYWORD_SETTINGS);

    private void NoteWritten()
    {
        if (ExceptionPopup.IsFired) _playerPreferences.Set(NoteBesideSave, 1);
        if (Settings is not { HasWritten: 0 } settings) return;
        settings.HasWritten = 1;
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_SETTINGS, settings);
    }

    private void DescribeGame()
    {
        var payment = _dataManager.GetData<WispPaymentData>(WispDataConstants.WISPDATA_KEYWORD_PAYMENT);
        AddorUpdateCustomField(ZendeskTicketKeys.GAME_NAME, GameName);
        AddorUpdateCustomField(ZendeskTicketKeys.GAME_VERSION, App.Version);
        AddorUpdateCustomField(ZendeskTicketKeys.PLATFORM, App.Device.System);
        AddorUpdateCustomField(ZendeskTicketKeys.DEVICE_MODEL, GetDeviceModel());
        AddorUpdateCustomField(ZendeskTicketKeys.IS_PAID_USER, payment?.TotalPayment > 0 ? "True" : "False");
        if (ExceptionPopup.LastMishap is { } mishap) AddorUpdateCustomField(ZendeskTicketKeys.ERROR_LOG, mishap);
    }

    private static void Fail(
        ApiException error, string method, Action tell, string message = "Cannot reach the help desk. Check Details!")
    {
        if (!error.IsUnanswered())
        {
            LogManager.sendLogErrorEvent(message, LogPriority.HIGH, nameof(ZendeskManager), method, error.GetExtra());
        }

        tell();
    }
}
